using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Practice partners who look like anybody else.</summary>
public sealed class PracticePartnersManager(ExvoManager experiments, GamesManager games, UserManager users)
    : BasePracticePartnersManager(
        experiments,
        games,
        users,
        ExvoOptimizations.PracticePartners,
        UserGroup.PracticePartners
    );
