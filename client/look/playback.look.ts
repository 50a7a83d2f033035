/*
 * Stages sample fights and films them as strips of frames. `fight` films from a named skill's
 * first cast, or from the entrance when no name is given; `firstCast` goes through seeds until a
 * fight contains a cast that passes a test. Both load the configuration tables before anything is
 * looked up in them, hold time before the fight is made, and wait for the player before filming.
 * The last two scenes show a still state instead: one puts buffs on a paused fight by hand, the
 * other lays out the combat effects without a fight.
 */
import { Coroutine, Skeleton, stage, text } from "../../engine";
import { combatEffects } from "../../art/effects/combat";
import { DamageEffectFlags, TurnActionType, TurnEffectType } from "../message/enums";
import { BuffEffectType, type CastAction } from "../src/module/combat/logic";
import { pauseCombatPlayer, showRandomSkillUIEffect } from "../src/module/combat/playback";
import { refreshBuffInfo, refreshBuffLooks } from "../src/module/combat/playback/buffs";
import { type Camps, sampleCamps, StagedFight } from "../src/module/combat/samples/StagedFight";
import {
  loadContainer,
  TABLES_URL,
  VQBuffEffectTbl,
  VQBuffTbl,
  VQSkillClientTbl,
} from "../src/tbl";
import { film, holdTime, onStage, play, settle, until } from "./scene";

const WINGS = 7201;
const PLAIN_ATTACK = 1001;
const MOST_SEEDS = 20;
const FIELD = { x: 0, y: 300, width: 1080, height: 1300 };

/**
 * Makes a test for casts from a skill's name. A cast whose skill has no row gives undefined, which
 * equals no name, so it simply fails the test.
 */
const named = (name: string) => (cast: CastAction) =>
  VQSkillClientTbl.getCfg(cast.skill)?.name === name;

/** The blue hero knows this skill alone. */
function heroWith(name: string): Camps {
  const camps = sampleCamps();
  // This reads the skill table, so scenes pass `heroWith` inside a function that runs after
  // `loadContainer`, never its result. The first row with the name wins, and a name without a row
  // throws here.
  const { id } = VQSkillClientTbl.getAllCfg().find((row) => row.name === name)!;
  const hero = camps.blue.find((record) => "showPlayerArgs" in record)!;
  // The list is replaced, not extended: the hero is left with two entries, the named skill and
  // 1001, both at level 3.
  hero.skills = [id, PLAIN_ATTACK].map((skill) => ({ id: skill, lv: 3 }));
  return camps;
}

/** Frames of a fight from the first cast of a skill on; without a name, from its entrance. */
const fight = (camps: () => Camps, ground: string, skill?: string, frames = 12, ms = 130) =>
  onStage(async () => {
    loadContainer(await (await fetch(`/${TABLES_URL}`)).text());
    holdTime();
    // `camps` is called here, after the tables are in, because it may look up skills. The seed is
    // fixed at 1, so a skill that this fight lacks needs other camps or `firstCast`.
    const staged = new StagedFight(camps(), 1, ground);
    if (skill && !staged.seekCast(named(skill))) throw new Error(`nobody casts ${skill}`);
    const { player } = staged;
    await until(() => player.isReady);
    if (skill) {
      // Finding the cast is not enough to film it: this waits until an actor really has a skill of
      // that name in hand, compared by name as in `named`.
      await until(() =>
        player.actors.some((actor) => VQSkillClientTbl.getCfg(actor.skill)?.name === skill),
      );
      await settle();
    }
    await film(frames, ms, FIELD);
  });

export const fightEntrance = fight(sampleCamps, "battle-tomb", undefined, 12, 400);
export const fightMelee = fight(sampleCamps, "battle-tomb", "扑咬");
export const fightBigSkill = fight(sampleCamps, "battle-bamboo", "满堂红", 12, 260);
export const fightSummon = fight(sampleCamps, "battle-snow", "点灯认亲", 12, 220);
/**
 * The arrow is needed to hand over 79008, since `fight` calls `camps` without arguments.
 */
export const fightBoss = fight(() => sampleCamps(79008), "battle-river", "男高音呢", 12, 260);
export const fightClaw = fight(() => heroWith("赤焰爪"), "battle-desert", "赤焰爪");
export const fightBullet = fight(() => heroWith("穿风铳"), "battle-forest", "穿风铳", 12, 90);
export const fightFrost = fight(() => heroWith("倒春寒"), "battle-sky", "倒春寒", 12, 300);

/** Frames of the first cast that passes the test, in the first seed that has one. */
const firstCast = (camps: () => Camps, test: (cast: CastAction) => boolean, ms = 170) =>
  onStage(async () => {
    loadContainer(await (await fetch(`/${TABLES_URL}`)).text());
    holdTime();
    // Seeds run from 1 to 20 inclusive. A fight without a fitting cast is disposed before the next
    // is staged; the fitting one is kept, because it is filmed.
    for (let seed = 1; seed <= MOST_SEEDS; seed++) {
      const staged = new StagedFight(camps(), seed);
      if (!staged.seekCast(test)) {
        staged.dispose();
        continue;
      }
      const { player } = staged;
      // The same test that sought the cast now decides when the player has reached it. The type is
      // checked first because the test accepts casts alone, and the result stays falsy while
      // nobody is acting.
      await until(() => {
        const action = player.isActing && player.turnData?.actions[player.actionIndex];
        return action && action.type === TurnActionType.Cast && test(action);
      });
      await settle();
      return film(12, ms, FIELD);
    }
    // Reached after all 20 seeds have failed, as a fitting fight returns from inside the loop.
    throw new Error("no fight has such a cast");
  });

export const fightGuard = firstCast(
  () => heroWith("替身纸人"),
  ({ targetID, initTargetID }) => targetID !== initTargetID,
);
/**
 * The flags are a bit mask, so a dodge counts even when other bits are set beside it.
 */
export const fightDodge = firstCast(sampleCamps, ({ effects }) =>
  effects.some((one) => one.type === TurnEffectType.Damage && one.flags & DamageEffectFlags.Dodge),
);

export const fightRevival = firstCast(
  () => heroWith("男高音呢"),
  (cast) =>
    named("男高音呢")(cast) &&
    cast.effects.some((one) => one.type === TurnEffectType.Heal && one.heal > 0),
  340,
);

/** All four rows, with the camera as far back as it goes. */
export const fightDeepRows = fight(
  () => {
    const camps = sampleCamps();
    // Positions 0 to 5 become 0, 2, 4, 6, 8 and 10, so they stay distinct from one another while
    // reaching into the back rows; positions from 6 on are left as they are.
    for (const record of [...camps.red, ...camps.blue]) if (record.pos < 6) record.pos *= 2;
    return camps;
  },
  "battle-tomb",
  undefined,
  4,
  700,
);

/** Wings, a chain of shared damage, stars of a stun, and the drawing of a lot. */
export const fightStates = onStage(async () => {
  loadContainer(await (await fetch(`/${TABLES_URL}`)).text());
  holdTime();
  const camps = sampleCamps();
  camps.blue.find((record) => "showPlayerArgs" in record)!.showPlayerArgs.skinWing = WINGS;
  const { player } = new StagedFight(camps, 1, "battle-volcano");
  // Paused before it is ready, since the states below are put on by hand and not by the fight's
  // turns.
  pauseCombatPlayer(player);
  await until(() => player.isReady);
  await play(1600);
  const sharing = VQBuffEffectTbl.getAllCfg().find(
    (row) => row.buffType === BuffEffectType.ShareDamage,
  )!;
  const names = ["眩晕", "冰冻", "中毒", "集火", "在葫芦里", "再想想"];
  // The order matters: an actor's position is the index into this list. Rows of the same name
  // without a `buffTime` are passed over, and a name with no fitting row throws.
  const states = names.map(
    (name) => VQBuffTbl.getAllCfg().find((row) => row.name === name && row.buffTime)!.id,
  );
  for (const actor of player.actors.filter(({ pos, hideFlags }) => pos < 6 && !hideFlags)) {
    // Camp 0 shares damage; in the other camp position 2, for example, gets the third state. The
    // filter above keeps positions below 6, so the index stays within the six names.
    const buffID = actor.camp === 0 ? sharing.buffID : states[actor.pos];
    refreshBuffInfo(player, actor, {
      id: 1,
      buffID,
      layer: 1 + (actor.pos % 2),
      life: 0,
      level: 1,
    });
    refreshBuffLooks(player, actor);
  }
  // Not awaited, so that the drawing runs on while the scene settles and plays.
  void showRandomSkillUIEffect(stage, new Coroutine(), 0, [1002, 1003], 1004);
  await settle();
  await play(1000);
});

/** Every form of effect, a little after it has landed. */
export const fightEffects = onStage(async () => {
  holdTime();
  const elements = ["fire", "ice", "wind", "plain"];
  const sheet = Object.entries(combatEffects).map(([form, make], i) => {
    // Six to a row: the eighth form (i = 7) lands in column 1 of row 1, at x = 95 + 178 = 273 and
    // y = 170 + 240 = 410.
    const [x, y] = [95 + (i % 6) * 178, 170 + Math.floor(i / 6) * 240];
    const { seconds, hit, particles } = make!("gold");
    const sk = new Skeleton(`dynamic/combatVFX/${elements[i % 4]}_${form}_灯笼`);
    stage
      .addChild(sk)
      .setXY(x, y)
      .setScale(particles.length > 17 || /shout|song|snore|ward/.test(form) ? 0.22 : 0.55);
    stage.addChild(text(form, { color: "#FFFFFF", fontSize: 30 }).create()).setXY(x - 60, y + 40);
    // `hit` is a share of the whole length, so a form of 2 seconds with a hit at 0.5 is shown at 2
    // × 0.66 = 1.32 seconds.
    return { sk, at: seconds * (hit + 0.16) };
  });
  await settle();
  for (const { sk, at } of sheet) {
    // With a rate of 0 each effect stands still at its own moment, however long the scene plays
    // afterwards.
    sk.playbackRate = 0;
    sk.play(0, false, true, at);
  }
  await play(100);
});
