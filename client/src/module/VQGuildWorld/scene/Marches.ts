/*
 * Turns each army of the shown guild into a traveller between its owner's camp and a place beside
 * its target. Every change goes through `onChange`, which takes the old figure away and puts a new
 * one if the state calls for it. `drawn` remembers the keys handed to `travellers`, while `rows`
 * gives each army at a target a place of its own, which it keeps through redraws.
 */
import type { DisplayNode, Skeleton } from "../../../../../engine";
import { FakeSLGMsgHandleTypeEm, unionSLGState } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { ServerTime } from "../../../utils/ServerTime";
import { Utils } from "../../../utils/Utils";
import { showPlayer } from "../../../utils/VQViewUtils";
import { WorldObjectActionEm, WorldObjectDirEm } from "../../fakeWorld/FakeWorldDefines";
import { type Army, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { nameOver } from "./nameOver";
import { placeBeside } from "./placeBeside";
import type { SLGScene } from "./SLGScene";
import type { Travellers } from "./Travellers";

const { goMass, gohome, marching } = unionSLGState;
const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;

const HERO_SCALE = 0.6;
const NAME_HEIGHT = 230;

/** The armies of the shown guild, which walk by the server's clock. */
export class Marches {
  private readonly drawn = new Set<string>();
  /** By target, whose place there is which until he is home. */
  private readonly rows = new Map<number, (string | undefined)[]>();

  constructor(
    private readonly scene: SLGScene,
    private readonly travellers: Travellers,
  ) {}

  drawAll(): void {
    // Only the keys put here are removed, since `travellers` also serves others, such as the carts
    // of `MapCars`.
    for (const key of this.drawn) this.travellers.remove(key);
    this.drawn.clear();
    this.rows.clear();
    const { ins } = VQGuildSLGDataMgr;
    // Armies lie by user and then by army, hence the second `Object.values`. A guild without data
    // gives an empty list.
    const armies = Object.values(ins._unionSLGUserMap[ins.curGuildId] ?? {}).flatMap(Object.values);
    for (const army of armies as Army[]) this.onChange(FakeSLGMsgHandleTypeEm.Change, army);
  }

  redraw(userName: string): void {
    for (const army of VQGuildSLGDataMgr.ins.getUnionSLGUserDataList(userName))
      this.onChange(FakeSLGMsgHandleTypeEm.Change, army);
  }

  onChange(change: FakeSLGMsgHandleTypeEm, army: Army): void {
    // Comes before the early returns, so an army that joins a gathering rally or loses its camp
    // disappears from the map.
    this.removeArmyMoveObj(army);
    const camp = VQGuildSLGDataMgr.ins.getUnionCampsiteData(army.username);
    // Only a removal frees the place. An army that merely changes state finds its old one again.
    if (change === FakeSLGMsgHandleTypeEm.Remove) this.leaveRow(army);
    // While a rally gathers, its members are in their tents.
    if (change === FakeSLGMsgHandleTypeEm.Remove || army.state === goMass || !camp) return;
    const home = this.scene.middleOf(camp.point);
    const target = home && placeBeside(this.scene, army.tagPoint, home, this.placeInRow(army));
    if (!home || !target) return;
    const [from, to] = army.state === gohome ? [target, home] : [home, target];
    const isUnderWay = army.state === marching || army.state === gohome;
    // At least one second, so that equal times never divide by zero.
    const seconds = Math.max(1, army.endTime - army.startTime);
    this.drawn.add(keyOf(army));
    this.travellers.put(keyOf(army), {
      ...{ from, to, username: army.username, isOwn: army.username === DC.selfVo.username },
      // Army times are in seconds, the server's clock in milliseconds. With start 1000 and end
      // 1060, a clock of 1015000 gives 15 / 60 = 0.25. An army that is not under way has share 1
      // and stands at the target.
      share: () => (isUnderWay ? (ServerTime.serverMS / 1000 - army.startTime) / seconds : 1),
      dress: (box, runs) => {
        // Standing at the target, it looks away from its home and towards what it works on.
        const facing = home.x < target.x ? RightDown : LeftDown;
        const dir = isUnderWay ? Utils.getDirByPos(from.x, from.y, to.x, to.y) : facing;
        const { run, attack_1: work } = WorldObjectActionEm;
        this.createRoleSpine(box, army.username, isUnderWay ? run : work, dir, runs);
      },
    });
  }

  /** The army's place on the map. */
  getArmyPos(userName: string, tagGuid: string): [x: number, y: number] | null {
    const at = this.travellers.placeOf(keyOf({ username: userName, tagGuid }));
    return at ? [at.x, at.y] : null;
  }

  /**
   * Leaves the army's place in its row untouched, as `onChange` calls this for each redraw too.
   */
  removeArmyMoveObj(army: Pick<Army, "username" | "tagGuid">): void {
    this.travellers.remove(keyOf(army));
    this.drawn.delete(keyOf(army));
  }

  private placeInRow(army: Army): number {
    const row = this.rows.get(army.tagPoint) ?? [];
    this.rows.set(army.tagPoint, row);
    const key = keyOf(army);
    // The first freed place is taken before the row grows. In a row of A, a gap and C, the next
    // army gets 1 and the one after it 3.
    if (!row.includes(key))
      row[row.includes(undefined) ? row.indexOf(undefined) : row.length] = key;
    return row.indexOf(key);
  }

  private leaveRow(army: Army): void {
    // All rows are searched, because an army whose target changed can still hold a place at the
    // earlier one.
    for (const row of this.rows.values()) {
      const at = row.indexOf(keyOf(army));
      // Leaves a gap instead of shortening the row, otherwise those behind would move up at their
      // next redraw.
      if (at >= 0) row[at] = undefined;
    }
  }

  private createRoleSpine(
    box: DisplayNode,
    memberName: string,
    action: WorldObjectActionEm,
    dir: WorldObjectDirEm,
    runs: boolean,
  ): void {
    const member = VQGuildSLGDataMgr.ins.getGuildUnionUserData(memberName);
    if (!member) return;
    nameOver(box, memberName, NAME_HEIGHT);
    void showPlayer(box, member, HERO_SCALE, true).then(([hero]) => {
      // The box may have been destroyed while the figure was loading.
      if (!hero || box.destroyed) return;
      hero.isCalm = true;
      setHeroSkAction(hero, action, dir);
      hero.isStill = !runs;
    });
  }
}

/** Plays a figure's action for a direction: its front looks down, its back up. */
export function setHeroSkAction(
  sk: Skeleton,
  action: WorldObjectActionEm,
  dir: WorldObjectDirEm,
): [suffix: string, facing: number] {
  const pose = dir === LeftUp || dir === RightUp ? "b" : "a";
  const suffix = `_${pose}`;
  const facing = dir === LeftUp || dir === RightDown ? -1 : 1;
  // The absolute value drops an earlier mirroring, so repeated calls don't flip the figure back
  // and forth, and its size is kept.
  sk.scaleX = Math.abs(sk.scaleX) * sk.turnFor(pose, dir === RightUp || dir === RightDown);
  // The enum's reverse lookup gives the action's name: `run` looking down plays `run_a`, looking
  // up `run_b`.
  sk.play(WorldObjectActionEm[action] + suffix, true);
  return [suffix, facing];
}

/**
 * The name alone would not do, since one user can have several armies. The first word keeps these
 * keys apart from those of the carts.
 */
const keyOf = ({ username, tagGuid }: Pick<Army, "username" | "tagGuid">): string =>
  `army ${username} ${tagGuid}`;
