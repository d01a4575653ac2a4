using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class DooberingParticleSystemTest : ViewTest
{
    [Theory]
    [InlineData("", 0.1f)]
    [InlineData("delay='1'", 1.1f)]
    public void Pieces_arrive_just_when_they_vanish(string settings, float start)
    {
        var (page, doober) = Show(settings);
        doober.SetupParticleSystem();
        Stage.Run(start);
        var particles = doober.DooberParticleSystem!;
        Assert.Equal(53.13f, particles.Place.LocalEuler.Z, 0.01f);
        Assert.Equal(0.5f, particles.Lifetime.Max, 0.001f);
        Assert.Equal(1, particles.Count);

        page.Find("Target")!.Box!.AnchoredPosition = new(60, 0);
        Stage.Run(0.1f);
        Assert.Equal(0, particles.Place.LocalEuler.Z, 0.01f);

        var stops = 0;
        doober.OnParticleSystemStopped = () => stops++;
        Stage.Run(2);
        Assert.Equal((0, 1), (particles.Count, stops));
    }

    [Fact]
    public void What_was_stopped_sends_nothing()
    {
        var (_, doober) = Show("delay='1'");
        doober.SetupParticleSystem();
        doober.StopParticleSystem();
        Stage.Run(2);
        Assert.Equal(0, doober.DooberParticleSystem!.Count);
    }

    private (SceneObject Page, DooberingParticleSystem Doober) Show(string settings)
    {
        Views.Template(
            "Page",
            $"""
            <Template box="false">
              <Object name="Camera" box="false"><Camera/></Object>
              <Object name="Screen"><Canvas mode="Camera" camera="#Camera"/>
                <Object name="Source" at="center" size="10 10">
                  <Particles autoPlay="false" speed="0" drift="100 0" rate="0" seconds="1"><Bursts><ParticleBurst count="1"/></Bursts></Particles>
                  <DooberingParticleSystem dooberToPosition="#Target" isContinuousTargetingEnabled="true" {settings}/>
                </Object>
                <Object name="Target" at="center" size="10 10" pos="30 40"/>
              </Object>
            </Template>
            """
        );
        var page = Stage.Show("Page");
        return (page, page.Below<DooberingParticleSystem>().Single());
    }
}
