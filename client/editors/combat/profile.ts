/** Fights the same battle many times, as many in a frame as leave it smooth. */
import {
  ActorType,
  Camps,
  countAliveUnits,
  IDAllocator,
  pushStatistic,
  TurnInput,
  UnitFlags,
} from "../../src/module/combat/logic";
import { cDebugSeed } from "../../src/module/combat/world";
import { getUnitName } from "../kit/units";
import type { CampEditor } from "./camps";
import { createCombatFromUnitsEditor, type EditedFight, generatePredictTurns } from "./params";
import type { GEditor, Profile } from "./state";

const FRAME_BUDGET_MS = 12;

/** Nobody taps in these battles. */
const INPUTS = { get: () => TurnInput.AutoCast };

/**
 * At least one battle is asked for, since `updateProfile` fights before it compares `done` with
 * `total`. Both camps are copied, so later edits of the board don't reach a run in progress.
 */
export function beginProfile(editor: GEditor): void {
  const total = Math.max(1, editor.testTimes);
  const { blue, red } = editor.unitsEditor;
  const camps = { blue: copy(blue), red: copy(red), idAllocator: new IDAllocator() };
  editor.profile = { camps, done: 0, total, wins: 0, rounds: 0, units: new Map() };
}

/**
 * `userdata` is taken out before the deep copy, which throws on values such as functions, and is
 * then shared with the editor's camp.
 */
function copy({ userdata, ...camp }: CampEditor): CampEditor {
  return { ...structuredClone(camp), userdata };
}

export function updateProfile(editor: GEditor): void {
  const { profile } = editor;
  if (!profile) return;
  const end = performance.now() + FRAME_BUDGET_MS;
  // One battle is fought even if it alone takes longer than the budget, so the run advances in
  // every frame.
  do fightOnce(profile);
  while (profile.done < profile.total && performance.now() < end);
  if (profile.done < profile.total) return;
  editor.report = profile;
  editor.profile = undefined;
}

function fightOnce(profile: Profile): void {
  // `done` is read before it is raised: the first battle has the seed `cDebugSeed`, the third
  // `cDebugSeed + 2`. A new run therefore goes through the same seeds.
  const fight = createCombatFromUnitsEditor(profile.camps, cDebugSeed + profile.done);
  const { combat } = fight;
  generatePredictTurns(combat, INPUTS);
  profile.done++;
  profile.rounds += combat.round;
  // A battle that ends with units alive on both sides, or on neither, is no win.
  if (countAliveUnits(combat, Camps.Blue) > 0 && countAliveUnits(combat, Camps.Red) === 0)
    profile.wins++;
  const { blue, red } = pushStatistic(combat);
  for (const { uid, damage, beDamage, heal, lastHP } of [...blue, ...red]) {
    const unit = combat.units.find(({ id }) => id === uid);
    if (!unit || unit.flags & UnitFlags.Soul) continue;
    let totals = profile.units.get(uid);
    // Totals are kept by uid across battles; name and camp come from the first battle in which the
    // uid turns up.
    if (!totals) {
      totals = {
        name: nameOf(fight, uid),
        camp: unit.camp,
        damage: 0,
        beDamage: 0,
        heal: 0,
        survived: 0,
      };
      profile.units.set(uid, totals);
    }
    totals.damage += damage;
    totals.beDamage += beDamage;
    totals.heal += heal;
    totals.survived += Number(lastHP > 0);
  }
}

/**
 * A uid in neither list of parameters did not start the battle, and gets the name for summoned
 * units.
 */
function nameOf({ redParams, blueParams }: EditedFight, uid: number): string {
  const record = [...redParams, ...blueParams].find((one) => one.uid === uid);
  if (!record) return "召唤物";
  if (record.type === ActorType.Partner) return "灵犬";
  return "cfgID" in record ? getUnitName({ id: record.cfgID }) : record.name;
}
