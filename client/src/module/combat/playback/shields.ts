/** The wards that a soul lamp raises before its camp. */
import { SkeletonEvent, templets } from "../../../../../engine";
import { ActorType, type Camps, Positions } from "../../../../message/enums";
import { VQHorcruxVFXTbl, VQHQ2Tbl } from "../../../tbl";
import { type Dir, isDirNeedFlipX, makeAnimNameByDir } from "../core/Dir";
import { calcViewPos, Depth, getBoardPosition, getCampDefaultDir } from "./board";
import { type CombatPlayer, type Shield, ShieldState } from "./records";
import { getVFXURL } from "./vfx";

/**
 * The base names: makeAnimNameByDir combines each with a direction, so they must match the names
 * inside the animation data.
 */
export enum ShieldAnimType {
  Spawn = "start",
  Idle = "idle",
}

/**
 * Only queues the shield: it has no armature until updateShields finds its templet loaded. A
 * second shield for the same camp is not refused here.
 */
export function createShieldView(
  player: CombatPlayer,
  camp: Camps,
  url: string,
  x: number,
  y: number,
  dir: Dir,
): Shield {
  const templet = templets.getOrCreateTemplet(url);
  const shield = { camp, url, state: ShieldState.Loading, templet, x, y, dir };
  player.shields.push(shield);
  return shield;
}

export function getShieldAnimName({ dir }: Pick<Shield, "dir">, type: ShieldAnimType): string {
  return makeAnimNameByDir(type, dir);
}

/** A camp that has its shields already keeps them. */
export function createAllGhostShields(player: CombatPlayer): void {
  // Taken once, before the loop adds anything, so two ghosts of one camp both raise their shields
  // in the same call.
  const shielded = new Set(player.shields.map(({ camp }) => camp));
  for (const { initParams, camp } of player.actors) {
    if (initParams.type !== ActorType.Ghost || shielded.has(camp)) continue;
    const id = VQHQ2Tbl.getCfg(initParams.cfgID)?.VFXID;
    if (id) createShieldViewFromConfig(player, camp, id);
  }
}

/** They rise once the camps have come in. */
export function updateShields(player: CombatPlayer): void {
  for (const shield of player.shields) {
    // One that is still loading is tried again at the next call; leaving Loading ensures that each
    // is built once.
    if (shield.state !== ShieldState.Loading || shield.templet.isLoading) continue;
    const sk = (shield.sk = shield.templet.buildArmature());
    sk.setXY(shield.x, shield.y).setScale(isDirNeedFlipX(shield.dir) ? -1 : 1, 1);
    sk.zOrder = Depth.Links;
    shield.state = ShieldState.Spawn;
    player.root.addChild(sk).play(getShieldAnimName(shield, ShieldAnimType.Spawn));
    // The spawn animation is played without looping, so its stop is the cue for the idle loop.
    sk.once(SkeletonEvent.STOPPED, sk, () => {
      shield.state = ShieldState.Idle;
      sk.play(getShieldAnimName(shield, ShieldAnimType.Idle), true);
    });
  }
}

export function destroyShields(player: CombatPlayer, camp?: Camps): void {
  const goes = (shield: Shield) => camp === undefined || shield.camp === camp;
  // A shield that is still loading has no armature to destroy; dropping it from the list is what
  // keeps updateShields from building it later.
  for (const { sk } of player.shields.filter(goes)) sk?.destroy();
  player.shields = player.shields.filter((shield) => !goes(shield));
}

/** The offsets count from the middle of the camp's front row, as Blue sees them. */
function createShieldViewFromConfig(player: CombatPlayer, camp: Camps, id: number): void {
  const row = VQHorcruxVFXTbl.getCfg(id);
  if (!row) return;
  const dir = getCampDefaultDir(camp);
  const front = calcViewPos(getBoardPosition(player, camp, Positions.Pos1));
  for (const [vfx, offset] of [
    [row.vfx1, row.offset_vfx1],
    [row.vfx2, row.offset_vfx2],
  ] as const) {
    if (!vfx) continue;
    const [x, y] = offset ?? [0, 0];
    // Only x is mirrored. With the front at (300, 400), an offset of [120, -30] gives (420, 370),
    // or (180, 370) for a flipped camp.
    const ahead = isDirNeedFlipX(dir) ? -x : x;
    createShieldView(player, camp, getVFXURL(vfx), front.x + ahead, front.y + y, dir);
  }
}
