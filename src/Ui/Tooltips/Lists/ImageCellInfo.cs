using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A picture in a hint, and what stands at it.</summary>
public sealed record ImageCellInfo(IAssetRef<Sprite> Sprite, string ImageText = "", string ImageCounterText = "");
