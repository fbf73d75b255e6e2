using Lumavale.Backend;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

/// <summary>Edits the player's name, face and frame. Changes count only once they are saved; after a refused name, the last good one is saved.</summary>
public sealed class PNL_Popup_EditProfile : UIPanel_HubPopup
{
    const int LongestName = 25;
    const float SecondsToReadARefusal = 1;

    /// <summary>Accented letters, and how they are spelt in a name.</summary>
    static readonly (string Letters, string Plain)[] spellings =
    [
        ("áàâãå", "a"), ("ç", "c"), ("éèêë", "e"), ("íìîï", "i"), ("ñ", "n"), ("óòôõø", "o"),
        ("úùû", "u"), ("ýÿ", "y"), ("äæ", "ae"), ("öœ", "oe"), ("ü", "ue"), ("ß", "ss"),
    ];

    public required PF_Avatar demoIcon;
    public required UIToggle tabHeaderAvatar, tabHeaderFrame;
    public required UIScroll avatar_ScrollView, frame_ScrollView;
    public required AvatarChoice ItemTemplate { get; set; }
    public required PF_TooltipFollowLogic lockToolTip;
    public required UIInput txtUsername;
    /// <summary>Says what a name may be, or what is wrong with this one.</summary>
    public required UILocLabelTextMesh NameHint { get; set; }
    [NeedsAnimator(Parameters = ["Warn", "Calm"])]
    public required Animator NameHintAnimator { get; set; }
    public required ProfanityFilter ProfanityFilter { get; set; }

    readonly List<AvatarChoice> avatar_List = [], frame_List = [];
    readonly HashSet<int> triedAvatars = [];
    string playerName = "";
    double refusalReadAt;
    byte avatarIndex, frameIndex;

    static AvatarAssetLoader Avatars => Service.Get<AvatarAssetLoader>();

    // ---- Face and frame ----

    public void UI_ShowAvatarTab() => ShowTab(faces: true);

    public void UI_ShowFrameTab() => ShowTab(faces: false);

    public void UI_PickAvatar(int index)
    {
        int needed = Avatars.LoadCharacterUnlockWedding(index);
        if (Avatars.GetWeddingCompletIndex() < needed)
        {
            lockToolTip.Show(avatar_List[index].Object, avatar_ScrollView.View, new LocStruct("Profile_Locked", [LocSubstring.Number(needed)]));
            EventManager.Fire(this, new AvatarLockedTooltipEvent());
            return;
        }
        avatarIndex = (byte)index;
        triedAvatars.Add(index);
        RefreshGrids();
    }

    public void UI_PickFrame(int index)
    {
        frameIndex = (byte)index;
        RefreshGrids();
    }

    // ---- Name ----

    /// <summary>A press on the hint starts writing, like a press on the field.</summary>
    public void UI_FocusOnNameInput() => txtUsername.Focus();

    public void UI_TxtNameFocused() => ShowHint("Profile_NameRule", isWarning: false);

    /// <summary>Allows only letters and digits. A name from a social account may have others, and stays until the player changes it.</summary>
    public void UI_PlayerNameChanging()
    {
        if (txtUsername.Text == playerName) return;
        string plain = string.Concat(txtUsername.Text.Select(Spell));
        string allowed = string.Concat(plain.Where(char.IsAsciiLetterOrDigit).Take(LongestName));
        txtUsername.Text = allowed;
        if (allowed != plain) ShowHint("Profile_NameRule", isWarning: true);
    }

    static string Spell(char letter)
    {
        char small = char.ToLowerInvariant(letter);
        string? plain = Array.Find(spellings, spelling => spelling.Letters.Contains(small)).Plain;
        if (plain == null) return $"{letter}";
        return small == letter ? plain : char.ToUpperInvariant(plain[0]) + plain[1..];
    }

    public void UI_PlayerNameChanged()
    {
        string name = txtUsername.Text;
        if (string.IsNullOrWhiteSpace(name)) Refuse("Profile_NameEmpty");
        else if (ProfanityFilter.Finds(name)) Refuse("Profile_NameRude");
        else
        {
            playerName = name;
            ShowHint("Profile_NameInvite", isWarning: false);
        }
    }

    // ---- Closing ----

    public void UI_DialogClosed()
    {
        Avatars.UpdateUnconfirmedNewAvatarIndex();
        Close();
    }

    public Task UI_DialogConfirmChange()
    {
        // The press that saves also ends the writing. If the name is refused then, the editor stays open, so that the player can read why.
        if (Time.UnscaledNow < refusalReadAt) return Task.CompletedTask;
        if ((avatarIndex, frameIndex) != (Avatars.AvatarIndex, Avatars.FrameIndex))
            Service.TryGet<IQVAnalyticsService>()?.FireEvent(
                "saveProfile", new() { ["avatar"] = Avatars.LoadCharacter(avatarIndex).Name, ["avatarFrame"] = Avatars.LoadFrame(frameIndex).Name });
        Avatars.UpdateAvatarDataInProgram(playerName, avatarIndex, frameIndex);
        UI_DialogClosed();
        return Avatars.UpdateAvatarData();
    }

    protected override void OnInit_Validated()
    {
        avatar_List.AddRange(Choices(Avatars.GetCountOfCharacter(), avatar_ScrollView, UI_PickAvatar));
        frame_List.AddRange(Choices(Avatars.GetCountOfFrame(), frame_ScrollView, UI_PickFrame));
        foreach (var (place, face) in Enumerable.Range(0, avatar_List.Count).OrderByDescending(Avatars.GetCharacterLoadPriority).Index())
            avatar_List[face].Object.SiblingIndex = place;

        IEnumerable<AvatarChoice> Choices(int count, UIScroll list, Action<int> pick) => Enumerable.Range(0, count).Select(index =>
        {
            var choice = ItemTemplate.Object.Instantiate(list.Content.Object).Get<AvatarChoice>()!;
            choice.Button.OnClick.Add(() => pick(index));
            return choice;
        });
    }

    protected override void OnTurnOn()
    {
        ShowTab(faces: true);
        playerName = ServerService.User.UserData.DisplayName ?? "";
        txtUsername.Text = playerName;
        avatarIndex = (byte)(Avatars.AvatarIndex % avatar_List.Count);
        frameIndex = (byte)(Avatars.FrameIndex % frame_List.Count);
        RefreshGrids();
        ShowHint("Profile_NameInvite", isWarning: false);

        // The first new face is scrolled to the middle.
        UILayout.Now();
        var content = avatar_ScrollView.Content;
        var firstNew = Avatars.GetUnconfirmedNewAvatarIndex().Select(face => avatar_List[face].Object).MinBy(item => item.SiblingIndex);
        float room = Math.Max(0, content.Size.Y - avatar_ScrollView.View.Size.Y);
        float way = firstNew == null ? 0 : -firstNew.LocalPosition.Y - avatar_ScrollView.View.Size.Y / 2;
        content.AnchoredPosition = new(0, Math.Clamp(way, 0, room));
        frame_ScrollView.Content.AnchoredPosition = default;
    }

    void ShowTab(bool faces)
    {
        tabHeaderAvatar.Show(faces);
        tabHeaderFrame.Show(!faces);
        avatar_ScrollView.Object.SetActive(faces);
        frame_ScrollView.Object.SetActive(!faces);
        lockToolTip.Object.SetActive(false);
    }

    /// <summary>Each choice shows how the player would look with it.</summary>
    void RefreshGrids()
    {
        int weddings = Avatars.GetWeddingCompletIndex();
        var unseen = Avatars.GetUnconfirmedNewAvatarIndex().Except(triedAvatars).ToList();
        demoIcon.ShowLook(avatarIndex, frameIndex);
        foreach (var (face, choice) in avatar_List.Index())
            choice.Show(face, frameIndex, face == avatarIndex, isLocked: weddings < Avatars.LoadCharacterUnlockWedding(face), isNew: unseen.Contains(face));
        foreach (var (frame, choice) in frame_List.Index()) choice.Show(avatarIndex, frame, frame == frameIndex);
    }

    void Refuse(LocID reason)
    {
        refusalReadAt = Time.UnscaledNow + SecondsToReadARefusal;
        ShowHint(reason, isWarning: true);
    }

    void ShowHint(LocID text, bool isWarning)
    {
        NameHint.Set(text);
        NameHintAnimator.SetTrigger(isWarning ? "Warn" : "Calm");
    }
}
