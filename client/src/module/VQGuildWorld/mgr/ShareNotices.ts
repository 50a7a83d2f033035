import { type DisplayNode, type PointLike, stage, uiRoot } from "../../../../../engine";
import { unionSLGType } from "../../../../message/enums";
import { VQGuildShareNotice } from "../../../../res/ui/VQGuildWorld";
import { gridDataOf } from "../rules/grid";
import { VQGuildFightInfoMgr } from "./VQGuildFightInfoMgr";
import { VQGuildSLGDataMgr } from "./VQGuildSLGDataMgr";

const { ewaijiangli } = unionSLGType;

export enum ShareKind {
  Monster = 1,
  Reward = 2,
}
const KINDS = [ShareKind.Monster, ShareKind.Reward];

export interface SharePoint extends PointLike {
  /** The event's guid. */
  key: string;
  point: number;
  kind: ShareKind;
  time: number;
}

/** Between the notices and the edges of the UI root there is room for the buttons. */
const ROOM = { side: 230, top: 520, bottom: 656 };
/** Further from the middle than this lie the teams and the finds, so far below the upper edge. */
const LISTS = { aside: 130, top: 1150 };
const TAP_RADIUS = 76;

/**
 * What a member has told the guild of, and rewards that lie ready for the player. Of each kind the
 * newest that is off the screen has a notice at the edge, on the side where it lies.
 */
export class ShareNotices {
  private readonly notices = new Map<ShareKind, VQGuildShareNotice>();
  private readonly targets = new Map<ShareKind, SharePoint>();
  private points: SharePoint[] | undefined = undefined;

  /** Something was shared, or is gone. */
  forget(): void {
    this.points = undefined;
  }

  /** `x`, `y` of the map are in the middle of the screen. */
  show(layer: DisplayNode, { x, y }: PointLike, scale: number): void {
    this.points ??= findSharePoints();
    const [halfWidth, halfHeight] = [stage.width / 2, stage.height / 2];
    const screen = uiRoot.localToGlobalRect();
    const [highest, lowest] = [screen.y + ROOM.top, screen.bottom - ROOM.bottom];
    for (const kind of KINDS) {
      const target = this.points.find(
        (one) =>
          one.kind === kind &&
          (Math.abs(one.x - x) * scale > halfWidth || Math.abs(one.y - y) * scale > halfHeight),
      );
      const held = this.notices.get(kind);
      if (held) held.visible = target !== undefined;
      if (!target) {
        this.targets.delete(kind);
        continue;
      }
      this.targets.set(kind, target);
      const notice = held ?? this.add(kind, layer);
      const [dx, dy] = [target.x - x, target.y - y];
      const aside = (halfWidth - ROOM.side) / Math.abs(dx);
      const along = (dy > 0 ? lowest - halfHeight : halfHeight - highest) / Math.abs(dy);
      const part = Math.min(aside, along);
      const [left, top] = [halfWidth + dx * part, halfHeight + dy * part];
      const isOverLists = Math.abs(dx * part) > LISTS.aside;
      const clear = isOverLists ? Math.min(top, screen.y + LISTS.top - TAP_RADIUS) : top;
      notice.setXY(left - notice.width / 2, clear - notice.height / 2);
      notice.m_turn.rotation = (Math.atan2(dy, dx) * 180) / Math.PI + 90;
    }
  }

  /** What the notice at a place of the screen leads to. */
  targetAt({ x, y }: PointLike): SharePoint | undefined {
    for (const [kind, target] of this.targets) {
      const notice = this.notices.get(kind)!;
      const [dx, dy] = [x - notice.x - notice.width / 2, y - notice.y - notice.height / 2];
      if (Math.hypot(dx, dy) < TAP_RADIUS) return target;
    }
    return undefined;
  }

  /** Their layer takes them along. */
  clear(): void {
    this.notices.clear();
    this.targets.clear();
    this.forget();
  }

  private add(kind: ShareKind, layer: DisplayNode): VQGuildShareNotice {
    const notice = layer.addChild(VQGuildShareNotice.create());
    notice.m_c1.selectedIndex = KINDS.indexOf(kind);
    this.notices.set(kind, notice);
    return notice;
  }
}

/** The newest first. What the player has shared himself, or is under way to, he knows. */
function findSharePoints(): SharePoint[] {
  const { ins } = VQGuildSLGDataMgr;
  if (!ins.checkCurGuildIsSelfGuild()) return [];
  const shared = ins.events
    .filter(({ sharedAt, isShare, isDie }) => sharedAt > 0 && isShare === 0 && !isDie)
    .filter(({ guid }) => !ins.getSelfUnionSLGUserData(guid))
    .map(({ guid: key, point, type, sharedAt: time }) => ({
      ...{ key, point, time },
      kind: type === ewaijiangli ? ShareKind.Reward : ShareKind.Monster,
    }));
  const rewards = VQGuildFightInfoMgr.ins
    .getInfos(true)
    .filter(({ isGet }) => !isGet)
    .map(({ eventGuid: key, point, time }) => ({ key, point, time, kind: ShareKind.Reward }));
  return [...shared, ...rewards]
    .toSorted((a, b) => b.time - a.time)
    .flatMap((one) => {
      const cell = gridDataOf(one.point, ins.mapId);
      return cell ? [{ ...one, x: cell.x, y: cell.y + ins.halfH }] : [];
    });
}
