namespace Lexaloo.Tests.Gallery;

public partial class SamplesTest
{
    private const int Half = 0;
}
