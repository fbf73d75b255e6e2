namespace Lumavale.Engine;

/// <summary>
/// Emits small pictures that fly about. The same template works in the world and in the interface. Lengths are in cells of the board (120 pixels in the interface),
/// times in seconds, angles in degrees. Particles stay where they are when the emitter moves on, unless it <see cref="MovesAlong"/>.
/// <code>
/// &lt;ParticleSystem Pictures="effects/petal-1, effects/petal-2" Ramps="effects/ramps/red" Bursts="6 to 8" Lifetime=".45 to .65"
///   Speed="4 to 6" Size=".2 to .35" Rotation="0 to 360" Spin="-270 to 270" Gravity="13" Drag="3" SizeOverLife="linear 0:1 .8:1 1:0"/&gt;
/// </code>
/// <see cref="Play"/>, <see cref="Stop"/> and <see cref="Clear"/> also work on the systems below its object. But <see cref="Play"/> leaves out those that
/// don't play at the start: they wait for a particle (<see cref="AtDeath"/>) or for code to call them.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    // ---- When ----

    public bool PlaysAtStart { get; set; } = true;

    /// <summary>Seconds that it emits in a round. The curves of <see cref="Rate"/> and of all start values run over this time.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    public float Delay { get; set; }

    /// <summary>Seconds for which it seems to have been running when it starts: petals that are already in the air.</summary>
    public float Head { get; set; }

    public List<ParticleBurst> Bursts { get; set; } = [];

    /// <summary>Particles a second.</summary>
    public ParticleValue Rate { get; set; }

    /// <summary>Particles for each cell that the emitter moves.</summary>
    public ParticleValue RateOverDistance { get; set; }

    /// <summary>The most particles that live at once.</summary>
    public int Most { get; set; } = 500;

    // ---- Where, and where to ----

    public ParticleShape Shape { get; set; }

    /// <summary>When set, particles begin on the opaque parts of this sprite instead of in <see cref="Shape"/>.</summary>
    public Sprite? ShapeSprite { get; set; }

    /// <summary>Direction in which particles start; null for away from the emitter, on all sides.</summary>
    public float? Direction { get; set; }

    /// <summary>The largest angle by which a particle may differ from the direction, to either side.</summary>
    public float Spread { get; set; }

    /// <summary>True when particles move with the object, as if they were its children.</summary>
    public bool MovesAlong { get; set; }

    // ---- Each particle at its start ----

    public ParticleValue Lifetime { get; set; } = 1;

    public ParticleValue Speed { get; set; }

    /// <summary>Height of the picture.</summary>
    public ParticleValue Size { get; set; } = .3f;

    public ParticleValue Rotation { get; set; }

    /// <summary>Degrees a second.</summary>
    public ParticleValue Spin { get; set; }

    /// <summary>Each particle takes a random colour of the gradient.</summary>
    public Gradient StartColor { get; set; }

    // ---- On its way ----

    /// <summary>Downward speed that particles gain each second.</summary>
    public float Gravity { get; set; }

    /// <summary>How fast a particle loses its speed: by two thirds in 1 / drag seconds.</summary>
    public float Drag { get; set; }

    /// <summary>Horizontal speed, added to the particle's own; a curve runs over its life.</summary>
    public ParticleValue SpeedX { get; set; }

    /// <summary>How far a particle drifts to either side while it falls, once a second.</summary>
    public float Sway { get; set; }

    public Curve SizeOverLife { get; set; }

    public Gradient ColorOverLife { get; set; }

    // ---- Looks ----

    /// <summary>Each particle shows one of them, or (with a <see cref="FrameTime"/>) all in turn.</summary>
    public List<Picture> Pictures
    {
        get;
        set
        {
            field = value;
            sheet = null;
        }
    } = [];

    /// <summary>Colours for grey pictures; each particle takes one of them.</summary>
    public List<ColorRamp> Ramps { get; set; } = [];

    /// <summary>Each picture is cut into this many columns, and into <see cref="Rows"/>.</summary>
    public int Columns { get; set; } = 1;

    public int Rows { get; set; } = 1;

    /// <summary>Seconds for which a particle shows each picture; 0 to keep it at one.</summary>
    public float FrameTime { get; set; }

    /// <summary>True to show the pictures backwards and mirrored after the last one: half of them make a whole turn.</summary>
    public bool MirrorsBack { get; set; }

    /// <summary>True to turn particles towards where they fly; their pictures point right.</summary>
    public bool FacesWay { get; set; }

    /// <summary>Makes a particle longer by the distance that it flies in this many seconds.</summary>
    public float Stretch { get; set; }

    /// <summary>Turns a second about the picture's own upright axis, like paper in the air.</summary>
    public float Flutter { get; set; }

    /// <summary>Length of the trail behind a particle, in seconds of its flight; 0 for no trail.</summary>
    public float Trail { get; set; }

    public bool FlipX { get; set; }

    // ---- What follows from it ----

    /// <summary>Particles fly to this object and arrive at the end of their life.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>How far a particle has come to the target, over its life: from 0 to 1.</summary>
    public Curve Pull { get; set; } = new([new CurveKey(0, 0), new CurveKey(1, 1, 3)]);

    /// <summary>Emits its first burst wherever a particle has come to the end of its life.</summary>
    public ParticleSystem? AtDeath { get; set; }

    /// <summary>Each particle has this system emit its <see cref="RateOverDistance"/> along the way.</summary>
    public ParticleSystem? OnTheWay { get; set; }

    /// <summary>Called for each particle that its own bursts and rates emit, not for those that code or another system asks for.</summary>
    public EventList OnEmitted { get; set; } = new();

    /// <summary>Called for each particle that has come to the end of its life.</summary>
    public EventList OnArrived { get; set; } = new();

    /// <summary>Called once it emits no more and its own particles are gone.</summary>
    public EventList OnLastArrived { get; set; } = new();

    /// <summary>Called once it emits no more and all particles are gone, also those of the systems below.</summary>
    public EventList OnStopped { get; set; } = new();
}
