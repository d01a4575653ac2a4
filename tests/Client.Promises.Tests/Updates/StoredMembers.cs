using Lexaloo.App;
using Lexaloo.Client;
using Lexaloo.Common.Json;
using Lexaloo.Game;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Tests;

/// <summary>What the game keeps on the device.</summary>
internal static class StoredMembers
{
    /// <summary>The type of what is kept, by the names of managers and of sections that follow the player.</summary>
    public static Dictionary<string, Type> Models
    {
        get
        {
            var table = new ManagerTable();
            Features.Add(table);
            return table
                .All.SelectMany(manager =>
                    table.StoredModels(name => name == manager.Name).Select(model => (manager.Name, Model: model))
                )
                .Concat(new RemoteStorageModel().Sections.Select(static one => (one.Key, one.Value.GetType())))
                .ToDictionary();
        }
    }

    /// <summary>The names in the files, as "GamesManager.HighestMoveId".</summary>
    public static IEnumerable<string> Names =>
        from model in Models
        from member in (
            (JsonObjectContract)LexaJsonSerializer.LocalStorageSettings.ContractResolver!.ResolveContract(model.Value)
        ).Properties
        where !member.Ignored
        select $"{model.Key}.{member.PropertyName}";
}
