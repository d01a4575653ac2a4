namespace Brisko.DLC;

/// <summary>For a platform whose services answer only threads that it knows.</summary>
public interface IThreadAttachDetach
{
    void AttachCurrentThread();

    void DetachCurrentThread();
}
