using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>What the identity service says, or is told, as a JSON object. What is null stays out of it.</summary>
public abstract record IdentityRecord
{
    public JsonFragment ToJson() => Written(withSecrets: true);

    /// <summary>For logs and tracking: JSON without secrets and addresses.</summary>
    public sealed override string ToString() => Written(withSecrets: false).ToString();

    internal JsonFragment Written(bool withSecrets)
    {
        var writer = new RecordWriter(withSecrets);
        Write(writer);
        return writer.End();
    }

    private protected abstract void Write(RecordWriter json);

    /// <summary>For records with lists and maps, which are equal when their contents are.</summary>
    private protected bool HasSameJson(IdentityRecord? other) => other != null && ToJson().Equals(other.ToJson());
}
