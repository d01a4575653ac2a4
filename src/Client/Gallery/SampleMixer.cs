/*
 * Makes a button for each clip in the sounds folder and ties two sliders to the volumes of the
 * effect and fanfare groups. OnCreated connects the sliders and makes the buttons. Step reads the
 * volumes back, so that the sliders also follow a blend between snapshots.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Plays every sound there is, in its group of the mixer.</summary>
public sealed class SampleMixer : Component, IStep
{
    private const string Folder = "sounds/";
    private const float BlendSeconds = 1;

    /// <summary>
    /// Named without the folder, as Offer compares them. A clip that isn't listed goes to the
    /// effects.
    /// </summary>
    private static readonly HashSet<string> FanfareNames = ["bonus-word", "celebration", "game-lost", "game-won"];

    [Set]
    public MixerDesk? Desk { get; set; }

    [Set]
    public Slider? Effects { get; set; }

    [Set]
    public Slider? Fanfares { get; set; }

    [Set]
    public SceneObject? Button { get; set; }

    [Set]
    public SceneObject? Buttons { get; set; }

    private MixerGroup EffectGroup => Desk!.Find("FX Sub")!;
    private MixerGroup FanfareGroup => Desk!.Find("Fanfare Sub")!;

    public void Blend(string snapshot) => Desk!.BlendTo(snapshot, BlendSeconds);

    public void Step()
    {
        Effects!.Value = EffectGroup.Volume;
        Fanfares!.Value = FanfareGroup.Volume;
    }

    protected override void OnCreated()
    {
        Effects!.Changed.Raised += volume => EffectGroup.Volume = volume;
        Fanfares!.Changed.Raised += volume => FanfareGroup.Volume = volume;
        // The address keeps its folder for loading and loses it for the name: sounds/bonus-word is
        // offered as bonus-word.
        foreach (var address in Content.List<SoundClip>().Where(address => address.StartsWith(Folder)))
            Offer(address[Folder.Length..], Content.Load<SoundClip>(address).WaitInPlace()!);
    }

    private void Offer(string name, SoundClip clip)
    {
        var item = Button!.Clone(Buttons);
        item.Name = name;
        // Turns bonus-word into Bonus word. The name must have at least one letter.
        item.Find("Name")!.Get<Label>()!.Text = $"{char.ToUpperInvariant(name[0])}{name[1..].Replace('-', ' ')}";
        item.Find("Seconds")!.Get<Label>()!.Text = $"{clip.Seconds:0.0} s";
        var source = item.Add<SoundSource>();
        source.Group = FanfareNames.Contains(name) ? FanfareGroup : EffectGroup;
        item.Get<BasicButton>()!.OnTap.Raised += () => source.PlayOneShot(clip);
    }
}
