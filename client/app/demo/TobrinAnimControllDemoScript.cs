/*
 * Turns button presses into animator parameters, swings of the punching bag and a fireball. Most
 * actions first go through Change, which clears the combo, walking and blocking, and then set
 * their own state. AttackButton is the exception, since it has to continue the combo that is
 * running. OnFrame times that combo and moves the fireball once LaunchFireball has released it. A
 * single attack is ended by the timed ResetAtacking instead.
 */
namespace Game;

/// <summary>Plays the motions of a fighter in front of a punching bag, by the buttons of its scene.</summary>
public partial class TobrinAnimControllDemoScript : Component
{
    private const int lastAttack = 6;

    [Saved] public SceneObject character, punchingBagObj;

    /// <summary>Templates: the glow while a special is charged, and the fireball that follows.</summary>
    [Saved] public SceneObject energyBallObj, fireballObj;

    [Saved] public SceneObject spawnPointEnBall;

    /// <summary>Seconds in which the next blow of a combo must come.</summary>
    [Saved] public float attackTimeLimit;

    [Saved] public float specialChargeTime, fireballSpeed;
    [Saved] public Button butWalking, butAttacking, butBlock;

    public bool blocking, walking, attacking, hit;

    /// <summary>The present blow, from 1; 0 for none.</summary>
    public int attackNumber;

    public float attackTime;
    public bool startAttackTimer, canLaunchFIreBall;

    /// <summary>How far the fireball flies in the next frame.</summary>
    public float speed;

    /// <summary>
    /// Taken from the walking button at the start, before Paint changes it, and used as the unlit
    /// colour of all three buttons.
    /// </summary>
    public Color ButOrgiginalColor;

    private Animator animator;
    private PunchingBag bag;
    private Transform hitLocation;
    private SceneObject fireball;
    /// <summary>
    /// The pending end of a single attack. It must be stopped when another action begins, or it
    /// would cut that one short.
    /// </summary>
    private StepFunction resetting;

    // What the buttons call

    public void ResetButtBool() => Change();
    public void Walk() => Change(walks: !walking);
    public void Blocking() => Change(blocks: !blocking);

    public void Jump()
    {
        Change();
        animator.SetTrigger("Jump");
    }

    public void Attack01() => Attack(1);
    public void Attack02() => Attack(2);
    public void Attack03() => Attack(3);
    public void Attack04() => Attack(4);
    public void Attack05() => Attack(5);
    public void Attack06() => Attack(6);

    public void Hit01() => Hit("Hit_Mid_Light");
    public void Hit02() => Hit("Hit_Mid_Medium");
    public void Hit03() => Hit("Hit_Mid_Hard");
    public void Hit04() => Hit("Hit_High_Light");
    public void Hit05() => Hit("Hit_High_Medium");
    public void Hit06() => Hit("Hit_High_Hard");

    /// <summary>The first blow of a combo, or the next one.</summary>
    public void AttackButton()
    {
        if (hit) return;
        // A reset left over from a single attack would otherwise end this combo halfway.
        Stop(resetting);
        // While the timer runs, each press moves on by one blow. The time is set back to 0 with
        // it, so the limit counts from the latest press and not from the first.
        SetAttack(startAttackTimer ? attackNumber + 1 : 1);
        (startAttackTimer, attackTime) = (true, 0);
        if (attackNumber < 4) bag.HitHard();
        else bag.HitLight();
    }

    public void Special01()
    {
        Change();
        animator.SetTrigger("Special01");
        // Not kept in resetting, so a later action doesn't cancel a fireball that is still being
        // charged.
        Run(LaunchFireball());
    }

    protected override void OnStart()
    {
        var hanging = punchingBagObj != null ? punchingBagObj : SceneObject.Find("PunchingBag_Heavy");
        // Only the fireball's target comes from the hanging object. The PunchingBag that swings is
        // looked up on this component's own object.
        hitLocation = hanging.Transform.FindChild("HitLocation");
        bag = Get<PunchingBag>();
        animator = character.Get<Animator>();
        ButOrgiginalColor = butWalking.Colors.Normal;
    }

    protected override void OnFrame()
    {
        if (startAttackTimer)
        {
            attackTime += Time.Delta;
            // A seventh press in time raises attackNumber to 7, past the last blow, and the combo
            // ends here in the next frame. The press after that starts again at 1.
            if (attackTime >= attackTimeLimit || attackNumber > lastAttack) EndCombo();
        }
        if (canLaunchFIreBall) MoveFireball();
    }

    /// <summary>
    /// The fireball is made without a parent, so it has to be removed explicitly.
    /// </summary>
    protected override void OnRemove() => Destroy(fireball);

    /// <summary>Ends the present motion, and begins to walk or block if asked to.</summary>
    private void Change(bool walks = false, bool blocks = false)
    {
        Stop(resetting);
        EndCombo();
        walking = walks;
        blocking = blocks;
        hit = false;
        animator.Set("Walking", walks);
        animator.Set("Blocking", blocks);
        animator.Set("Hit", false);
        Paint(butWalking, walks);
        Paint(butBlock, blocks);
        Paint(butAttacking, false);
    }

    private void Attack(int number)
    {
        Change();
        SetAttack(number);
        resetting = Run(ResetAtacking());
        if (number > 4) bag.HitHard();
        else bag.HitLight();
    }

    private IEnumerator ResetAtacking()
    {
        yield return Wait.Seconds(attackTimeLimit);
        ResetButtBool();
    }

    private void EndCombo()
    {
        SetAttack(0);
        (startAttackTimer, attackTime) = (false, 0);
    }

    private void SetAttack(int number)
    {
        (attackNumber, attacking) = (number, number > 0);
        animator.Set("AttackInt", number);
        animator.Set("Attacking", attacking);
    }

    /// <summary>
    /// Plays the state directly, without a trigger or parameter. Change comes first, so that
    /// walking, blocking or an attack is no longer set in the animator.
    /// </summary>
    private void Hit(string state)
    {
        Change();
        animator.Play(state);
    }

    private void Paint(Button button, bool isOn)
    {
        var color = isOn ? Color.Red : ButOrgiginalColor;
        // Also under the pointer that has just pressed it
        button.Colors = button.Colors with { Normal = color, Highlighted = color };
    }

    private IEnumerator LaunchFireball()
    {
        var energyBall = InstantiateUtility.Instantiate(energyBallObj, spawnPointEnBall.Transform);
        energyBall.Transform.LocalPosition = Vector3.Zero;
        yield return Wait.Seconds(specialChargeTime);
        Destroy(energyBall);

        Destroy(fireball); // the last one may still be on its way
        fireball = InstantiateUtility.Instantiate(fireballObj);
        fireball.Transform.Position = spawnPointEnBall.Transform.Position;
        // Normalized, this is a turn of about 53 degrees around the vertical axis, twice the
        // arctangent of 0.5.
        fireball.Transform.Rotation = Quaternion.Normalize(new Quaternion(0, 0.5f, 0, 1));
        (canLaunchFIreBall, speed) = (true, 0);
    }

    private void MoveFireball()
    {
        // The step itself grows in each frame, so the fireball accelerates. With a fireballSpeed
        // of 3 and frames of 0.02 seconds the steps are 0.06, 0.12 and 0.18, together 0.36 after
        // three frames.
        speed += Time.Delta * fireballSpeed;
        var way = hitLocation.Position - fireball.Transform.Position;
        // When the rest of the way is no longer than one step, the fireball has arrived. This
        // keeps it from flying past the target and avoids normalizing a vector of length zero.
        if (way.Length() > speed)
        {
            fireball.Transform.Position += Vector3.Normalize(way) * speed;
            return;
        }
        bag.HitSpecial();
        Destroy(fireball);
        (canLaunchFIreBall, speed) = (false, 0);
    }
}
