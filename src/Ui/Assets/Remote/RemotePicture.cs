using System.Security.Cryptography;
using System.Text;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A picture somewhere on the network.</summary>
/// <param name="CacheId">The <see cref="ProtoAssetCache"/> that keeps it.</param>
/// <param name="MostPixels">A larger one isn't shown: a small file may fill the memory.</param>
/// <param name="Version">Differs when there may be another picture at the same address.</param>
internal sealed record RemotePicture(Uri Uri, string CacheId, int MostPixels, string Version)
{
    private const int HashLength = 16;

    /// <summary>On this device.</summary>
    public string FileName =>
        Convert.ToHexString(
            SHA256.HashData(Encoding.UTF8.GetBytes($"{Version} {Uri.AbsoluteUri}")).AsSpan(0, HashLength)
        );

    /// <summary>None for what a picture can't be loaded as.</summary>
    public ContentLocation? LocationAs(Type type, object key)
    {
        var texture = new ContentLocation(
            Uri.AbsoluteUri,
            ExternalTextureProvider.OwnId,
            key,
            typeof(Texture),
            [],
            this
        );
        return type == typeof(Texture) ? texture
            : type == typeof(Sprite) ? ContentLocation.SpriteOf(texture)
            : null;
    }
}
