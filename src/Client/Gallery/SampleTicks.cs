using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Lets the managers behind the gallery go on with each frame.</summary>
internal sealed class SampleTicks : Component, IStep
{
    public ModelRoot? Root { get; set; }

    public void Step()
    {
        Root?.RealtimeScheduler.Update();
        Root?.Update();
    }
}
