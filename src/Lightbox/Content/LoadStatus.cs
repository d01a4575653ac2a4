namespace Lightbox;

public enum LoadStatus
{
    Running,
    Succeeded,
    Failed,
}
