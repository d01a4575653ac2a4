namespace Lightbox;

/// <summary>Says in a word or two what state it is in, for descriptions of a stage.</summary>
public interface IDescribed
{
    string Describe();
}
