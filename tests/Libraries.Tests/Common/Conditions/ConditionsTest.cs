using Lexaloo.Common.Conditions;

namespace Lexaloo.Tests.Conditions;

public class ConditionsTest
{
    [Flags]
    private enum Blocker
    {
        None = 0,
        Dialog = 1,
        Animation = 2,
    }

    [Fact]
    public void A_toggler_announces_only_that_the_last_blocker_went_or_the_first_one_came()
    {
        var toggler = new MultiToggler<Blocker>();
        var heard = new List<bool>();
        toggler.IsEnabledObservable.ChangedValue += (_, change) => heard.Add(change.NewValue);

        toggler.Disable(Blocker.None);
        Assert.True(toggler.IsEnabled());
        toggler.Disable(Blocker.Dialog);
        toggler.SetTogglerState(Blocker.Animation, shouldEnable: false);
        toggler.Enable(Blocker.Dialog);
        toggler.Enable(Blocker.Dialog);
        Assert.False(toggler.IsEnabled());
        toggler.SetTogglerState(Blocker.Animation, shouldEnable: true);

        Assert.Equal([false, true], heard);
    }

    [Fact]
    public void Conditions_tell_which_of_them_stands_in_the_way()
    {
        bool? isFriendOnline = null;
        var reward = new MultiConditionDisabler([new Condition("has reward", () => true, () => "3 coins wait")]);
        reward.Add("friend online", () => isFriendOnline);
        reward.Add("no dialog", () => true);

        Assert.False(reward.IsEnabled());
        Assert.Equal(["3 coins wait", "undefined", null], reward.GetConditions().Select(each => each.Description));

        isFriendOnline = true;
        Assert.True(reward.IsEnabled());
        Assert.Equal(["3 coins wait", "True", "True"], reward.GetConditions().Select(each => each.Description));

        reward.Add("no dialog", () => false);
        reward.Delete("no dialog");
        Assert.False(reward.IsEnabled());
        reward.Delete("no dialog");
        Assert.True(reward.IsEnabled());
    }
}
