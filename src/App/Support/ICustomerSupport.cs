namespace Lexaloo.App;

/// <summary>Where a player finds help.</summary>
public interface ICustomerSupport
{
    void ShowFAQ();
}
