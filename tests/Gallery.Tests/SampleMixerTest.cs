using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class SampleMixerTest
{
    [Fact]
    public void Each_sound_is_played_by_its_button_and_as_loud_as_its_group()
    {
        using var stage = new TestStage(Device.Phone375);
        stage.Show("gallery/Sounds");
        stage.Tap("box-fall");
        stage.Tap("box-fall");
        stage.Tap("box-open");
        Assert.Equal(["sounds/box-fall", "sounds/box-fall", "sounds/box-open"], stage.TakeSounds());

        var effects = stage.Find("Effects/Volume").Get<Slider>()!;
        Assert.Equal(1, effects.Value);
        stage.Tap("Quiet");
        stage.Run(1.1f);
        Assert.Equal(0.3f, effects.Value, 0.001f);

        stage.Drag("Effects/Volume/Track/Knob", new System.Numerics.Vector2(40, 0));
        var group = stage.Find("box-fall").Get<SoundSource>()!.Group!;
        Assert.InRange(group.Volume, 0.4f, 0.6f);
        Assert.Equal(effects.Value, group.Volume);
    }
}
