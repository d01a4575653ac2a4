namespace Lexaloo.Common.Devices;

public interface IScreenUtil
{
    /// <summary>Decides whether the app lays out its screens for a tall phone.</summary>
    /// <param name="height">Of a box that fills the screen, in units of the layout.</param>
    void InitializeTallPhone(float height);
}
