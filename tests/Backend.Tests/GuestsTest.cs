using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class GuestsTest
{
    [Fact]
    public void A_client_that_has_ended_before_anybody_looked_for_it_has_left()
    {
        var guests = new Guests();
        Assert.False(guests.HaveLeft);
        guests.Add(int.MaxValue);
        Assert.True(guests.HaveLeft);
        guests.Add(Environment.ProcessId);
        Assert.False(guests.HaveLeft);
    }
}
