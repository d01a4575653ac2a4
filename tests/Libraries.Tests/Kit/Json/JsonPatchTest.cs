/*
 * Checks how the text of a JSON patch becomes typed operations, which are compared by value. Parse
 * ignores the order of properties and skips those an operation has no use for, but an unknown kind
 * or a malformed value ends in a ParseException whose message is part of the test.
 */
using Brisko.Core.JsonUtil;

namespace Lexaloo.Tests.Kit;

public class JsonPatchTest
{
    [Fact]
    public void A_patch_becomes_its_operations()
    {
        var operations = JsonPatchOperationUtil.Parse(
            """
            [
              { "op": "add", "path": "/a", "value": 1.50 },
              { "value": 9007199254740993, "op": "replace", "path": "/a/id" },
              { "op": "test", "path": "/a", "value": null },
              { "op": "remove", "path": "/b", "value": {"x": 1} },
              { "op": "move", "from": "/a", "path": "/c", "note": [1, 2] },
              { "op": "copy", "from": null },
              null
            ]
            """
        );

        // Values are kept as normalized JSON, so 1.50 becomes "1.5". 9007199254740993 is 2^53 + 1,
        // which a double would round, so it must not pass through one. A JSON null and a missing
        // property both give null, and a null entry keeps its place in the list.
        Assert.Equal(
            [
                new JsonPatchOperationAdd("/a", new JsonFragment("1.5")),
                new JsonPatchOperationReplace("/a/id", new JsonFragment("9007199254740993")),
                new JsonPatchOperationTest("/a", null),
                new JsonPatchOperationRemove("/b"),
                new JsonPatchOperationMove("/a", "/c"),
                new JsonPatchOperationCopy(null, null),
                null,
            ],
            operations
        );
        Assert.Null(JsonPatchOperationUtil.Parse("null"));
        Assert.Empty(JsonPatchOperationUtil.Parse("[]")!);
    }

    /// <summary>
    /// Operation names are case-sensitive, and a missing one is reported as an empty name.
    /// Positions count from 0, which puts the q of the bad escape at 26.
    /// </summary>
    [Theory]
    [InlineData("""[{"op": "Add"}]""", "Unexpected operation type: Add")]
    [InlineData("[{}]", "Unexpected operation type: ")]
    [InlineData("""[{"op": null}]""", "Unexpected token 'Null' expected 'Text'")]
    [InlineData("""[{"op": "add", "value": "\q"}]""", "Invalid escape sequence 'q' at pos 26.")]
    [InlineData("""[{"op": "add", "value": [1e999]}]""", "The value holds a number that is too large")]
    [InlineData("{}", "Unexpected token 'ObjectBegin' expected 'Null, ArrayBegin'")]
    public void What_is_no_patch_is_reported(string text, string message) =>
        Assert.Equal(message, Assert.Throws<ParseException>(() => JsonPatchOperationUtil.Parse(text)).Message);
}
