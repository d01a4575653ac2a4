/*
 * Checks that both versions of the login flow live side by side, each with its own migration
 * store.
 */
using Brisko.Authentication;
using V2 = Brisko.Authentication.V2;

namespace Lexaloo.Tests.Login;

public sealed class FlowVersionsTest
{
    [Fact]
    public void Each_version_of_the_login_migrates_by_itself_and_ends_alone()
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures());
        app.Play();
        var (first, second) = (app.Kit<AuthenticationFlowBase>(), app.Kit<V2.AuthenticationFlowBase>());
        Assert.Same(first, ((MigrationFlow)app.Kit<MigrationFlowBase>()).AuthenticationStore);
        Assert.Same(second, ((V2.MigrationFlow)app.Kit<V2.MigrationFlowBase>()).AuthenticationStore);

        // With the second flow disposed, the first must still log in, so they can't share what
        // Dispose releases.
        second.Dispose();
        Assert.True(app.Wait(first.Login(true)).IsSuccessful);
    }
}
