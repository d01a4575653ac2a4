/*
 * Holds one untyped value for binders to read, taken from the first entry of the initialisation
 * data and later replaced through Show, which stores before it notifies.
 */
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Names a picture in any way.</summary>
public sealed class PictureViewModel : ViewModelBase
{
    public object? Picture { get; private set; }

    public void Show(object? picture)
    {
        Picture = picture;
        NotifyPropertyChanged(nameof(Picture));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Picture = data[0];
    }
}
