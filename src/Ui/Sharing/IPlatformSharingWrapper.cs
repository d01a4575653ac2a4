namespace Lexaloo.Ui;

/// <summary>What the device has to hand a text to other apps.</summary>
public interface IPlatformSharingWrapper
{
    /// <param name="recipient">Empty for whomever the player chooses.</param>
    /// <returns>Whether there is a program for mail.</returns>
    bool OpenEmailClient(string recipient, string subject, string body);

    /// <param name="subject">For those who have room for one.</param>
    void NativeShareText(string text, string subject);
}
