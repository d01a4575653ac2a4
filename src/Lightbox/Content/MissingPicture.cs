using System.Text;

namespace Lightbox;

/// <summary>Shows that a picture should be here.</summary>
internal static class MissingPicture
{
    private const string Drawing = """
        <svg viewBox="0 0 32 32" data-border="10">
            <rect width="32" height="32" rx="6" fill="#E96FBE"/>
            <g fill="none" stroke="white" stroke-width="3" stroke-linecap="round">
                <path d="M11.5 12.5a4.5 4.5 0 1 1 6.5 4q-2 1-2 3"/>
                <path d="M16 24.5v.1"/>
            </g>
        </svg>
        """;

    public static Texture Texture { get; } =
        new("missing", SvgReader.Read(new MemoryStream(Encoding.UTF8.GetBytes(Drawing))));

    public static Sprite Sprite { get; } = new(Texture);
}
