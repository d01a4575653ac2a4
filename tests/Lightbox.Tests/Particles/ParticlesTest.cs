using System.Numerics;
using Lexaloo.Tests.Drawing;
using Lightbox;

namespace Lexaloo.Tests.Particles;

public class ParticlesTest : DrawingTest
{
    [Fact]
    public void They_come_out_at_their_rate_and_time_and_tell_when_the_last_is_gone()
    {
        var told = 0;
        var particles = Make();
        (particles.StartDelay, particles.Seconds, particles.Rate, particles.Lifetime) = (0.5f, 1, 20, 0.5f);
        particles.Bursts = [new() { At = 0.25f, Count = 5 }];
        particles.Stopped.Raised += () => told++;
        particles.Play();

        Frame(30);
        Assert.Equal((0, true), (particles.Count, particles.IsEmitting));
        Frame(12);
        Assert.Equal(4, particles.Count);
        Frame(6);
        Assert.Equal(11, particles.Count);
        Frame(43);
        Assert.Equal((10, false, true, 0), (particles.Count, particles.IsEmitting, particles.IsPlaying, told));
        Frame(40);
        Assert.Equal((0, false, 1), (particles.Count, particles.IsPlaying, told));
        Assert.False(Stage.IsBusy);
    }

    [Fact]
    public void What_is_said_to_one_goes_for_those_below_it()
    {
        var outer = Make();
        var inner = Make(outer.Object);
        outer.Play();
        Frame(30);
        Assert.True(inner.IsEmitting && inner.Count > 0);

        outer.Stop();
        Assert.True(inner is { IsEmitting: false, Count: > 0, IsPlaying: true });
        outer.Clear();
        Assert.Equal(0, inner.Count);

        outer.Simulate(0.5f);
        Assert.True(inner is { Count: > 0, IsPlaying: false });
        var count = inner.Count;
        Frame(10);
        Assert.Equal(count, inner.Count);
        outer.Play();
        Frame(10);
        Assert.True(inner.Count > count);
    }

    [Fact]
    public void They_fly_as_they_are_sent_and_pulled()
    {
        var particles = Make();
        (particles.Rate, particles.Bursts) = (0, [new() { Count = 1 }]);
        (particles.Heading, particles.Speed, particles.Drift) = (90, 100, new(30, 0));
        particles.Gravity = new(0, -100);
        particles.Lifetime = 2;
        particles.Simulate(1);

        var center = particles.Mesh.Reach.Center;
        Assert.Equal(30, center.X, 0.5f);
        Assert.Equal(50, center.Y, 2f);
    }

    [Fact]
    public void They_show_where_their_triangles_lie_and_fade_at_the_end()
    {
        var particles = Make();
        (particles.Rate, particles.Bursts) = (0, [new() { Count = 1 }]);
        (particles.Speed, particles.Size, particles.StartTurn, particles.Lifetime) = (0, 20, 45, 1);
        particles.Colors = [new(255, 0, 0)];
        particles.FadeOut = 0.5f;
        particles.Simulate(0.1f);
        Assert.Equal(new Vector2(28.28f), Vector2.Round(particles.Mesh.Reach.Size * 100) / 100);
        Draw();
        Assert.Equal((new Color(255, 0, 0), Color.Black), (At(60, 50), At(59, 59)));

        particles.Simulate(0.65f, restart: false);
        Draw();
        Assert.Equal(128, At(50, 50).R, 2f);
        // A canvas that gives no pixels away shows the same.
        using var shot = Snapshot.Take(Stage);
        Assert.Equal(128, shot.GetPixel(50, 50).Red - Renderer.DefaultGround.R / 2, 2f);
        particles.Object.Active = false;
        Draw();
        Assert.Equal(Color.Black, At(50, 50));
    }

    [Fact]
    public void They_are_seen_whole_however_their_object_is_turned()
    {
        var particles = Make();
        (particles.Rate, particles.Speed, particles.Size) = (0, 0, 10);
        particles.Bursts = [new() { Count = 1 }];
        particles.Sprites = [new(Texture.FromPixels("wide", 4, 1, [.. Enumerable.Repeat(Color.White, 4)]))];
        particles.Place.LocalEuler = new(0, 0, 90);
        Draw();
        particles.Simulate(0.1f);
        Draw();
        Assert.Equal((Color.White, Color.White), (At(33, 50), At(67, 50)));
    }

    private Lightbox.Particles Make(SceneObject? parent = null)
    {
        var item = Show(50, 50, 0, 0, Color.Clear, parent);
        item.Get<Picture>()!.Destroy();
        var particles = item.Add<Lightbox.Particles>();
        particles.Stop();
        particles.Clear();
        return particles;
    }
}
