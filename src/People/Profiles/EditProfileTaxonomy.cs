namespace Lexaloo.People;

/// <summary>What is counted of changes to the own profile.</summary>
public static class EditProfileTaxonomy
{
    private static readonly Dictionary<string, string> Genders = new()
    {
        ["f"] = "woman",
        ["l"] = "not_listed",
        ["m"] = "man",
        ["n"] = "non_binary",
        ["p"] = "prefer_no_answer",
    };

    private static readonly Dictionary<string, string> Fields = new()
    {
        ["first_name"] = "first",
        ["last_name"] = "last",
        ["country_code"] = "country",
    };

    public static void TrackScreenViewed() => Track("profiles", "edit_profile_screen", "viewed");

    public static void TrackButtonBackPressed() => Track("profile", "edit_profile_screen", "clicked", "back");

    public static void TrackImagePickerViewed() => Track("profiles", "photo_selection", "viewed");

    public static void TrackPhotoSelected() => Track("profiles", "photo_selection", "changed", "");

    public static void TrackGenderChangeSaved(string? gender) =>
        Track(
            "update",
            "edit_profile_screen",
            family: Genders.GetValueOrDefault(gender ?? "", "empty_default"),
            counter: "choose_gender_identity"
        );

    public static void TrackProfileEditedFields(IEnumerable<string> fields) =>
        Track(
            "profiles",
            "save_changes",
            "clicked",
            "save",
            string.Join(',', fields.Select(static field => Fields.GetValueOrDefault(field, field)))
        );

    public static void TrackProfileSaveSuccess() => Track("profiles", "save_changes", "viewed");

    public static void TrackProfileSaveFailure(string error) =>
        Track("profiles", "save_changes", "viewed", "error", error);

    private static void Track(
        string kingdom,
        string phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string counter = "flows"
    ) => Counters.Count(counter, kingdom, phylum, clazz, family, genus);
}
