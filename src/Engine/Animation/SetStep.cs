namespace Lumavale.Engine;

/// <summary>
/// Sets a field of any component: at once (<c>&lt;Set On="#Body" Field="Picture" To="obstacles/box-3"/&gt;</c>), within a time (<c>For</c>), or along a curve
/// of numbers (<c>Along</c>). The field keeps its value until another state sets it. With <c>Parameter</c> instead of <c>Field</c>, it sets a parameter of
/// the animator.
/// </summary>
public sealed class SetStep : AnimatorStep
{
    /// <summary>Made when the step begins, as most states are never played; at once when it loads an asset.</summary>
    Lazy<FieldTrack?>? track;
    Animator animator = null!;
    int parameter;
    float lastTime = float.PositiveInfinity;
    bool hasBegun, isDone;

    /// <summary>Null for the animator's own object.</summary>
    public SceneObject? On { get; set; }

    /// <summary>Name of a field of the object or, if the object has none, of the first component that has it. "Sprite.Tint" names the component, too.</summary>
    public string? Field { get; set; }

    public string? Parameter { get; set; }

    public string? To { get; set; }

    public float For { get; set; }

    public Curve Along { get; set; }

    public override float Length => For;

    protected internal override void Bind(Animator animator)
    {
        this.animator = animator;
        if (Parameter != null)
        {
            parameter = Animator.Hash(Parameter);
            return;
        }
        track = new(() =>
        {
            try { return MakeTrack(animator); }
            catch (Exception error) when (error is FormatException or ContentException) { EngineLog.Error($"{animator}: {error.Message}"); }
            return null;
        });
        if (To?.Contains('/') == true) _ = track.Value; // loads the picture before it has to be shown
    }

    protected internal override void Show(float time)
    {
        // When time goes back, a new round or another play of the state has begun, and the step runs again. A step that is done writes nothing more in its
        // round, so that others can change the field.
        if (time < lastTime)
        {
            hasBegun = false;
            isDone = false;
        }
        lastTime = time;
        if (isDone || time < At) return;
        float share = time >= At + For ? 1 : (time - At) / For;
        isDone = share >= 1;
        if (Parameter != null) animator.SetFloat(parameter, Along.IsEmpty ? NumberText.Read(To!) : Along.Evaluate(share));
        else
        {
            if (!hasBegun)
            {
                animator.NoteChange(this);
                track!.Value?.Begin();
            }
            track!.Value?.Put(share);
        }
        hasBegun = true;
    }

    protected internal override void OnLeave() => lastTime = float.PositiveInfinity;

    protected internal override void Reset()
    {
        if (track is { IsValueCreated: true, Value: { } begun }) begun.PutBack();
        lastTime = float.PositiveInfinity;
    }

    internal override IEnumerable<string> FindProblems(Animator animator)
    {
        if (Parameter != null) yield break;
        string? problem = null;
        try { MakeTrack(animator); }
        catch (Exception error) when (error is FormatException or ContentException) { problem = error.Message; }
        if (problem != null) yield return problem;
    }

    FieldTrack MakeTrack(Animator animator)
    {
        var target = On ?? animator.Object;
        var (component, field) = Field?.Split('.') switch
        {
            [var c, var f] => (c, f),
            [var f] => (null, f),
            _ => throw new FormatException("Set needs a Field or a Parameter"),
        };
        foreach (object owner in target.Components.Prepend<object>(target))
            if ((component == null || owner.GetType().Name == component) && TypeTable.FindMember(owner.GetType(), field) is { } member)
                return FieldTrack.Make(owner, member, To, Along);
        throw new FormatException($"{target.Name} has no field \"{Field}\"");
    }
}
