using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>The message by which a player came, and what he tapped.</summary>
/// <param name="SendKey">Names the one message.</param>
public sealed record MessageClick(
    string? SendKey,
    string? Channel,
    string? Category,
    string? Subcategory,
    string? Creative,
    string? Family,
    string? Genus,
    string? ClickType,
    string? ClickSubtype,
    string? ClickSubtype2,
    Vrid? Sender
);
