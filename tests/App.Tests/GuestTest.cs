/*
 * Logs in twice through TestApp and expects consecutive player numbers from 2,000,100 on.
 */
namespace Lexaloo.Tests;

public sealed class GuestTest
{
    [Fact]
    public void Each_app_has_a_back_end_where_guests_can_play()
    {
        using var app = new TestApp(_ => { });
        Assert.Equal(2_000_100, app.LogIn().Value);
        Assert.Equal(2_000_101, app.LogIn().Value);
    }
}
