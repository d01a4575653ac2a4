/*
 * Holds one text to read and replace; OwnClipboard keeps it in memory.
 */
namespace Lightbox;

internal interface IClipboard
{
    string Text { get; set; }
}
