namespace Lexaloo.Solo;

public static class SoloChallengeManagers
{
    extension(ModelRoot root)
    {
        public SoloChallengeManager SoloChallengeManager => root.Get<SoloChallengeManager>();
    }

    public static ManagerTable AddSoloChallenge(this ManagerTable table)
    {
        ChallengeModels.Add(ChallengeType.SoloSeries, static () => new SoloChallengeModel());
        ChallengeModels.Add(ChallengeType.SoloSeriesSequence, static () => new SoloChallengeModel());
        return table.Add(static root => new SoloChallengeManager(
            root.ExvoManager,
            root.UserManager,
            root.GamesManager,
            root.SettingsManager,
            root.PlayerStatsManager,
            root.ChallengesManager,
            root.FeatureProgressionManager,
            root.EnergyManager,
            root.RemoteStorageManager
        ));
    }
}
