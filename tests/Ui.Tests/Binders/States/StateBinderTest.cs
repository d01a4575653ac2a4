/*
 * Checks the binders that switch visibility, alpha, sprites, colours, gradients and
 * interactability by a state property. Most tests build their page with Show, change the state
 * with Set, and look at the objects either at once or after Stage.Run has moved time on. Whether
 * time passes between Set and the check is part of what is tested, because some changes are
 * immediate and others are gradual.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class StateBinderTest : ViewTest
{
    /// <summary>
    /// The names A, B and C are what the pairs in Show refer to, and each object has a Picture so
    /// that its colour can fade.
    /// </summary>
    private const string Objects =
        "<Object name='A' size='9 9'><Picture/></Object><Object name='B' size='9 9'><Picture/></Object><Object name='C' size='9 9'><Picture/></Object>";

    /// <summary>
    /// Calm owns A and B, Glad owns B and C. B belongs to both, so it must stay untouched by a
    /// change between them.
    /// </summary>
    private SampleViewModel Show(string binder, string settings = "", string property = "Mood") =>
        Show<SampleViewModel>(
            $"""
            <Template model="SampleViewModel"><{binder} stateProperty="{property}" bindEvents="Start" {settings}>
              <Array>
                <StateObjectArrayPair state="Calm" gameObjects="#A #B"/><StateObjectArrayPair state="Glad" gameObjects="#B #C"/>
              </Array></{binder}>{Objects}
            </Template>
            """
        );

    /// <summary>
    /// Joins the names of the active children in child order, so "AB" means that C is hidden.
    /// </summary>
    private static string Active(ViewModelBase model) =>
        string.Concat(model.Object.Children.Where(child => child.Active).Select(child => child.Name));

    [Fact]
    public void The_objects_of_the_state_show()
    {
        var model = Show("UIStateSwitchBinder", "defaultState='Glad'");
        // Mood is still null here, and a null state leaves the objects alone even though a default
        // state is set.
        Assert.Equal("ABC", Active(model));
        Set(model, SampleViewModel.Moods.Calm);
        Assert.Equal("AB", Active(model));
        Set(model, SampleViewModel.Moods.Glad);
        Assert.Equal("BC", Active(model));
        // The same state again changes nothing.
        model.Object.Children[0].Active = true;
        // A was switched on by hand and stays on, which shows that the binder compares with the
        // last state before it acts.
        Set(model, SampleViewModel.Moods.Glad);
        Assert.Equal("ABC", Active(model));
        // The value 7 has no pair, so the default state Glad applies and A, switched on by hand
        // above, goes off again.
        Set(model, (SampleViewModel.Moods)7);
        Assert.Equal("BC", Active(model));
    }

    [Fact]
    public void What_covers_much_comes_and_goes_slowly_but_is_there_from_the_start()
    {
        var model = Show("UIFadeSwitchBinder", "seconds='1'");
        Stage.Run(1);
        Set(model, SampleViewModel.Moods.Calm);
        var (a, c) = (model.Object.Find("A")!, model.Object.Find("C")!);
        // The first state that is set takes effect without a fade: no time has passed since Set,
        // yet C is gone and A is fully opaque.
        Assert.Equal(("AB", 1f), (Active(model), a.Get<Group>()!.Alpha));
        Set(model, SampleViewModel.Moods.Glad);
        Stage.Run(0.3f);
        // After 0.3 of 1 second both sides are still fading, so the object that leaves has to stay
        // active until its fade ends.
        Assert.Equal("ABC", Active(model));
        Assert.InRange(a.Get<Group>()!.Alpha, 0.1f, 0.9f);
        Assert.InRange(c.Get<Group>()!.Alpha, 0.1f, 0.9f);
        // Turns back in the middle of the fade. The 1.1 seconds that follow outlast a full fade of
        // 1 second, so only the end result counts.
        Set(model, SampleViewModel.Moods.Calm);
        Stage.Run(1.1f);
        Assert.Equal(("AB", 1f), (Active(model), a.Get<Group>()!.Alpha));
    }

    [Fact]
    public void Objects_fade_and_the_newest_fade_counts()
    {
        var model = Show("UIAlphaSwitchBinder", "duration='1'");
        var a = model.Object.Find("A")!.Get<Picture>()!;
        Set(model, SampleViewModel.Moods.Glad);
        Stage.Run(0.5f);
        // Halfway through a fade of 1 second from 255 to 0 the alpha is about 127, and the range
        // leaves room for the length of a frame.
        Assert.InRange(a.Color.A, 120, 136);
        Set(model, SampleViewModel.Moods.Calm);
        Stage.Run(1.1f);
        Assert.Equal(255, a.Color.A);
        Assert.Equal(0, model.Object.Find("C")!.Get<Picture>()!.Color.A);

        // There and back within a frame.
        Set(model, SampleViewModel.Moods.Glad);
        // If the fade out that began for Glad were still running beside this one, A could end at 0
        // instead of 255.
        Set(model, SampleViewModel.Moods.Calm);
        Stage.Run(1.1f);
        Assert.Equal(255, a.Color.A);
    }

    [Fact]
    public void A_binder_may_show_its_own_object_only_while_something_is_seen()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel"><Object name="Hint"><Picture/>
              <UIAlphaSwitchBinder stateProperty="IsOpen" bindEvents="Start" duration="1" snapOn="true" disableWhenTransparent="true">
                <Array><StateObjectArrayPair state="True" gameObjects="#Hint"/></Array></UIAlphaSwitchBinder>
            </Object></Template>
            """
        );
        var hint = model.Object.Children[0];
        Stage.Run(1.1f);
        // IsOpen is false and has no pair, so the picture fades out within 1 second and the object
        // is then switched off.
        Assert.False(hint.Active);
        model.IsOpen = true;
        model.Tell("IsOpen");
        // The binder sits on the very object it switched off, so it must keep hearing changes
        // while inactive. No time passes before the checks, as snapOn skips the fade in.
        Assert.True(hint.Active);
        Assert.Equal(255, hint.Get<Picture>()!.Color.A);
    }

    [Fact]
    public void A_picture_follows_the_state_and_comes_back()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel"><Picture sprite="pictures/round"/>
              <UISpriteSwitchBinder stateProperty="Mood" bindEvents="Start">
                <Sprites><StateSpritePair state="Glad" sprite="pictures/disc"/></Sprites></UISpriteSwitchBinder>
            </Template>
            """
        );
        Set(model, SampleViewModel.Moods.Glad);
        Assert.Equal("pictures/disc", model.Object.Get<Picture>()!.Sprite!.Name);
        // Calm has no pair, so the binder must have kept the sprite that the picture had before
        // the first switch.
        Set(model, SampleViewModel.Moods.Calm);
        Assert.Equal("pictures/round", model.Object.Get<Picture>()!.Sprite!.Name);
    }

    [Fact]
    public void Colours_and_gradients_follow_the_state_and_come_back()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel"><Picture color="#111111"/><UIGradient effectGradient="0:#FF0000 1:#FF0000"/>
              <UIColorSwitchBinder stateProperty="Mood" bindEvents="Start" tweenColors="true">
                <Colors><StateColorPair state="Glad" color="#FFFFFF"/></Colors></UIColorSwitchBinder>
              <UIGradientSwitchBinder stateProperty="Mood" bindEvents="Start" tweenGradients="true">
                <Gradients><StateGradientPair state="Glad" type="Vertical" gradient="0:#0000FF 0.5:#0000FF"/></Gradients>
              </UIGradientSwitchBinder>
            </Template>
            """
        );
        var (picture, gradient) = (model.Object.Get<Picture>()!, model.Object.Get<UIGradient>()!);
        Set(model, SampleViewModel.Moods.Glad);
        Stage.Run(0.25f);
        // Blue rises from 0 to 255. About 127 after 0.25 seconds means that the whole change takes
        // roughly half a second.
        Assert.InRange(gradient.EffectGradient.At(0.5f).B, 120, 136);
        Stage.Run(0.3f);
        // With 0.55 seconds gone in all, both changes have reached their end values exactly.
        Assert.Equal((Color.White, new(0, 0, 255)), (picture.Color, gradient.EffectGradient.At(0)));
        Set(model, SampleViewModel.Moods.Calm);
        // Read without letting time pass, so the return to the first colour is immediate even
        // though tweenColors is set.
        Assert.Equal("#111111", picture.Color.ToString());
    }

    [Fact]
    public void Only_what_belongs_to_the_state_reacts()
    {
        var model = Show("UIInteractableSwitchBinder");
        // The parts are added after the page is shown, so the binder has to look for them when the
        // state changes.
        model.Object.Find("A")!.Add<BasicButton>();
        var group = model.Object.Find("C")!.Add<Group>();
        model.Object.Find("B")!.Add<Group>();
        Set(model, SampleViewModel.Moods.Glad);
        // A belongs to Calm alone and is disabled through its button, while C is governed through
        // its Group. The binder must handle both kinds.
        Assert.Equal(InteractableState.Disabled, model.Object.Find("A")!.Get<BasicButton>()!.InteractableState);
        Assert.True(group.Interactable);
        Set(model, SampleViewModel.Moods.Calm);
        Assert.False(group.Interactable);
    }

    /// <summary>
    /// Assigns before telling, because the setter does not notify and the binder reads the property
    /// when it is told.
    /// </summary>
    private static void Set(SampleViewModel model, SampleViewModel.Moods mood)
    {
        model.Mood = mood;
        model.Tell("Mood");
    }
}
