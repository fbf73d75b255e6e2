using System.Numerics;

namespace Lumavale.Engine;

partial class ParticleSystem
{
    Particle[] particles = [];
    readonly List<ParticleSystem> below = [];
    int count, belowVersion = -1;
    float clock, particlesDue, particlesDueOnWay;
    /// <summary>The object's position in the last step. Null before the first one, because code that starts a system often moves it afterwards.</summary>
    Vector2? lastPosition;
    /// <summary>True while <see cref="OnLastArrived"/> or <see cref="OnStopped"/> is still to be called.</summary>
    bool owesLastArrived, owesStopped;

    /// <summary>True while it emits, also during its delay.</summary>
    public bool IsEmitting { get; private set; }

    /// <summary>True when it moves only by calls of <see cref="Advance"/>.</summary>
    [NotAuthored]
    public bool IsPaused { get; set; }

    /// <summary>True while this system or one below it emits or has living particles.</summary>
    public bool IsAlive
    {
        get
        {
            if (IsEmitting || count > 0) return true;
            foreach (var system in Below)
                if (system.IsEmitting || system.count > 0) return true;
            return false;
        }
    }

    /// <summary>Seconds since the start of the present round; 0 during the delay.</summary>
    public float Clock => Math.Max(0, clock - Delay);

    /// <summary>Living particles of this system alone.</summary>
    public int Count => count;

    /// <summary>Living particles of this system and those below it.</summary>
    public int CountAll => count + Below.Sum(s => s.count);

    /// <summary>The living particles, the oldest first, to read and to change.</summary>
    public Span<Particle> Living => particles.AsSpan(0, count);

    // ---- Commands ----

    /// <summary>Starts from the beginning; living particles stay.</summary>
    public void Play()
    {
        Start();
        foreach (var system in Below)
            if (system.PlaysAtStart) system.Start();
    }

    /// <summary>Emits no more; living particles go on to their end.</summary>
    public void Stop()
    {
        IsEmitting = false;
        foreach (var system in Below) system.IsEmitting = false;
    }

    /// <summary>Takes all particles away at once.</summary>
    public void Clear()
    {
        count = 0;
        trails?.Clear();
        foreach (var system in Below)
        {
            system.count = 0;
            system.trails?.Clear();
        }
    }

    /// <summary>Emits a number of particles at once, whether the system plays or not.</summary>
    public void Emit(int number) => Emit(number, Object.Position, secondsLived: 0, tint: null);

    /// <summary>Emits the first burst at once; <paramref name="factor"/> multiplies its count.</summary>
    public void EmitBurst(float factor = 1)
    {
        if (Bursts.Count > 0) Emit((int)MathF.Floor(factor * Bursts[0].RandomCount()));
    }

    // ---- Hooks ----

    protected internal override void OnEnable()
    {
        lastPosition = null;
        owesLastArrived = owesStopped = false;
        if (StartsByItself) Start();
    }

    /// <summary>True when this system and all systems above it play at their start.</summary>
    bool StartsByItself => PlaysAtStart && Object.Parent?.GetAbove<ParticleSystem>() is null or { StartsByItself: true };

    protected internal override void OnDisable()
    {
        IsEmitting = false;
        count = 0;
        trails?.Clear();
    }

    protected internal override void OnAnimate()
    {
        if (!IsPaused) Advance(Time.Delta);
    }

    // ---- Time ----

    /// <summary>Moves on by a time, as each frame does.</summary>
    public void Advance(float seconds)
    {
        if (IsEmitting && clock == 0)
            for (float ahead = 0; ahead < Head; ahead += .1f) Step(.1f);
        Step(seconds);
    }

    void Step(float seconds)
    {
        int arrived = Move(seconds);
        int emitted = IsEmitting ? EmitOver(seconds) : 0;
        lastPosition = Object.Position;
        for (; emitted > 0 && IsOn; emitted--) OnEmitted.Invoke();
        for (; arrived > 0 && IsOn; arrived--) OnArrived.Invoke();
        bool hasEnded = !IsEmitting && count == 0;
        if (owesLastArrived && IsOn && hasEnded)
        {
            owesLastArrived = false;
            OnLastArrived.Invoke();
        }
        if (owesStopped && IsOn && !IsAlive)
        {
            owesStopped = false;
            OnStopped.Invoke();
        }
    }

    void Start()
    {
        IsEmitting = owesStopped = true;
        clock = particlesDue = particlesDueOnWay = 0;
        lastPosition = null;
    }

    int EmitOver(float seconds)
    {
        float from = clock - Delay;
        float to = from + seconds;
        clock += seconds;
        if (to <= 0) return 0;
        from = Math.Max(0, from);
        int emitted = EmitBetween(from, Math.Min(to, Duration), to);
        while (to >= Duration)
        {
            if (!Loops || Duration <= 0)
            {
                IsEmitting = false;
                break;
            }
            to -= Duration;
            clock -= Duration;
            emitted += EmitBetween(0, Math.Min(to, Duration), to);
        }
        return emitted;
    }

    /// <summary>Emits what is due between two times of a round. Each particle gets the age that it has by now, and begins where the emitter was then.</summary>
    int EmitBetween(float from, float to, float now)
    {
        int emitted = 0;
        float seconds = Math.Max(now - from, 1e-6f);
        Vector2 place = Object.Position;
        Vector2 start = lastPosition ?? place;
        Vector2 way = place - start;
        foreach (var burst in Bursts)
        {
            bool endsRound = burst.Time == Duration && now >= Duration;
            if (burst.Time >= from && (burst.Time < to || endsRound)) emitted += Emit(burst.RandomCount(), Along(burst.Time), now - burst.Time, tint: null);
        }

        float share = ShareOf(to);
        float rate = Rate.Evaluate(share, Chance.Value);
        float gained = rate * (to - from);
        particlesDue += gained;
        // Less than 1, to make up for rounding: a rate of 20 gives 20 particles in a second.
        while (particlesDue >= .999f)
        {
            particlesDue--;
            // What is still due was gained after this particle.
            float moment = gained <= 0 ? to : to - particlesDue / rate;
            emitted += Emit(1, Along(moment), now - moment, tint: null);
        }

        if (way == default || RateOverDistance == default) return emitted;
        float gainedByDistance = DueOnWay(RateOverDistance.Evaluate(share, Chance.Value), way.Length(), CellLength);
        particlesDueOnWay += gainedByDistance;
        while (particlesDueOnWay >= 1)
        {
            particlesDueOnWay--;
            float rest = particlesDueOnWay / gainedByDistance;
            emitted += Emit(1, start + way * (1 - rest), seconds * rest, tint: null);
        }
        return emitted;

        Vector2 Along(float time) => start + way * Math.Clamp((time - from) / seconds, 0, 1);
    }

    /// <summary>
    /// Number of particles that are due for a distance; 0 when the system can't hold so many. For an emitter that has shrunk to nothing, every distance is
    /// endless.
    /// </summary>
    float DueOnWay(float rate, float way, float unit)
    {
        float due = rate * way / unit;
        return due <= Most ? due : 0;
    }

    // ---- Particles ----

    /// <summary>Converts authored coordinates, in cells, to those of the particles.</summary>
    Matrix3x2 FromCells
    {
        get
        {
            float unit = Object.GetAbove<UIRect>() == null ? 1 : Picture.PixelsPerUnit;
            return Matrix3x2.CreateScale(unit) * (MovesAlong ? Matrix3x2.Identity : Object.LocalToWorld);
        }
    }

    /// <summary>Length of a cell in the particles' coordinates.</summary>
    float CellLength => MathF.Sqrt(MathF.Abs(FromCells.GetDeterminant()));

    int Emit(int number, Vector2 world, float secondsLived, Color? tint)
    {
        if (!IsOn) return 0;
        number = Math.Min(number, Most - count);
        if (number <= 0) return 0;
        var matrix = FromCells;
        matrix.Translation = FromWorld(world);
        float scale = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        if (count + number > particles.Length) Array.Resize(ref particles, Math.Max(count + number, Math.Max(16, particles.Length * 2)));
        if (Trail > 0) trails ??= new ParticleTrails(Trail);
        float share = ShareOf(Clock);
        float turn = Chance.Value;
        for (int i = 0; i < number; i++)
        {
            ref var particle = ref particles[count++];
            particle = default;
            // Particles that come together share the circle evenly: chance alone would leave gaps.
            float around = turn + (i + Chance.Value) / number;
            var place = Shape.RandomPlace(around);
            float angle = Direction is { } direction ? direction + Chance.Range(-Spread, Spread)
                : place == default ? around * 360
                : MathF.Atan2(place.Y, place.X) * (180 / MathF.PI) + Chance.Range(-Spread, Spread);
            var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
            particle.Position = ShapeSprite.Exists() ? FromWorld(ShapeSprite.Object.ToWorld(ShapeSprite.RandomPoint())) : Vector2.Transform(place, matrix);
            particle.Velocity = Vector2.TransformNormal(new Vector2(cos, sin) * Speed.Evaluate(share, Chance.Value), matrix);
            particle.Free = particle.Position;
            particle.Size = Size.Evaluate(share, Chance.Value) * scale;
            particle.Rotation = Rotation.Evaluate(share, Chance.Value) + (MovesAlong || FacesWay ? 0 : Object.Rotation);
            particle.Spin = Spin.Evaluate(share, Chance.Value);
            particle.Color = StartColor.Evaluate(Chance.Value) * (tint ?? Color.White);
            particle.Lifetime = Lifetime.Evaluate(share, Chance.Value);
            particle.Left = particle.Lifetime;
            particle.Chance = Chance.Value;
            particle.Cell = RandomCell();
            trails?.Begin(ref particle);
            if (secondsLived > 0) Step(ref particle, secondsLived, scale, target: null);
        }
        owesLastArrived = owesStopped = true;
        return number;
    }

    float ShareOf(float time) => Duration <= 0 ? 0 : Math.Clamp(time / Duration, 0, 1);

    /// <summary>Emits the first burst where a particle of another system is.</summary>
    void EmitFrom(in Particle particle, ParticleSystem other)
    {
        if (Bursts.Count > 0) Emit(Bursts[0].RandomCount(), other.ToWorld(particle.Position), 0, particle.Color);
    }

    Vector2 ToWorld(Vector2 place) => MovesAlong ? Object.ToWorld(place) : place;

    Vector2 FromWorld(Vector2 world) => MovesAlong ? Object.ToLocal(world) : world;

    /// <returns>Number of particles that have come to the end of their life.</returns>
    int Move(float seconds)
    {
        if (count == 0) return 0;
        float scale = CellLength;
        Vector2? target = Target.Exists() ? FromWorld(Target.Position) : null;
        int keptCount = 0;
        int countBefore = count;
        for (int i = 0; i < countBefore; i++)
        {
            ref var particle = ref particles[i];
            var before = particle.Position;
            Step(ref particle, seconds, scale, target);
            if (OnTheWay.Exists()) OnTheWay.EmitAlong(ref particle, before, this, scale);
            if (particle.Left > 0)
            {
                if (keptCount != i) particles[keptCount] = particle;
                keptCount++;
                continue;
            }
            trails?.End(in particle);
            if (AtDeath.Exists()) AtDeath.EmitFrom(in particle, this);
        }
        count = keptCount;
        return countBefore - keptCount;
    }

    void Step(ref Particle particle, float seconds, float scale, Vector2? target)
    {
        particle.Left = Math.Max(0, particle.Left - seconds);
        float age = particle.Age;
        particle.Velocity.Y -= Gravity * scale * seconds;
        if (Drag > 0) particle.Velocity *= MathF.Exp(-Drag * seconds);
        var velocity = particle.Velocity + new Vector2(SpeedX.Evaluate(age, particle.Chance), 0) * scale;
        if (Sway != 0) velocity.X += Sway * scale * MathF.Tau * MathF.Cos(MathF.Tau * (particle.Lifetime - particle.Left + particle.Chance));
        if (target is { } end)
        {
            particle.Free += velocity * seconds;
            particle.Position = Vector2.Lerp(particle.Free, end, Pull.Evaluate(age));
        }
        else particle.Position += velocity * seconds;
        particle.Rotation += particle.Spin * seconds;
        trails?.Follow(in particle, seconds);
    }

    void EmitAlong(ref Particle particle, Vector2 before, ParticleSystem other, float scale)
    {
        particle.Owed += DueOnWay(RateOverDistance.Evaluate(particle.Age, particle.Chance), Vector2.Distance(before, particle.Position), scale);
        for (; particle.Owed >= 1; particle.Owed--) Emit(1, other.ToWorld(Vector2.Lerp(before, particle.Position, Chance.Value)), 0, particle.Color);
    }

    List<ParticleSystem> Below
    {
        get
        {
            if (belowVersion == SceneObject.HierarchyVersion) return below;
            belowVersion = SceneObject.HierarchyVersion;
            below.Clear();
            foreach (var child in Object.Children) child.Collect(below, includeInactive: true);
            return below;
        }
    }
}
