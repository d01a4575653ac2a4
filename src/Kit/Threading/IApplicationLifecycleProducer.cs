namespace Brisko.Core.Util;

/// <summary>How the app tells the kit's packages what it does.</summary>
public interface IApplicationLifecycleProducer
{
    void Start();

    void Update(float deltaTimeSeconds);

    void Pause(bool paused);

    void Stop();
}
