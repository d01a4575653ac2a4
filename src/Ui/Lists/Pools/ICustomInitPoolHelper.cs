using Lightbox;

namespace Lexaloo.Ui;

public interface ICustomInitPoolHelper
{
    /// <summary>Makes so many copies of a template in advance.</summary>
    void InitPoolSize(SceneObject template, int size);
}
