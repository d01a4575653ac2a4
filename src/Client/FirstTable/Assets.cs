using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>What the screens show by address; all of it is kept while the game runs.</summary>
internal static class Assets
{
    public static SceneObject Make(string template, SceneObject? parent) =>
        Content.Load<SceneObject>(template).WaitInPlace()!.Clone(parent);

    public static Sprite Sprite(string address) => Content.Load<Sprite>(address).WaitInPlace()!;

    /// <summary>The text on the object of that name, or the first below it.</summary>
    public static Label TextOf(this SceneObject item, string name) =>
        item.Find(name)!.Below<Label>(inactive: true).First();

    public static BasicButton ButtonOf(this SceneObject item, string name) => item.Find(name)!.Get<BasicButton>()!;

    public static void ShowOpponent(this SceneObject avatar, Opponent opponent)
    {
        avatar.Get<Picture>()!.Color = opponent.Ground;
        avatar.Find("Sticker")!.Get<Picture>()!.Sprite = Sprite(opponent.Sticker);
    }
}
