/** What the drawn maps share: the player's head, dotted trails, lands and their lamps. */
import type { PointLike, UIComponent } from "../../../../../engine";
import { Sex } from "../../../../message/enums";
import { type LandItem, lampURL, Layer, mapPicture, TrailDot } from "../../../../res/ui/VQBigWorld";
import { DC } from "../../../manager/DataCenter";
import { VQDifengCtr } from "../../VQDifeng/VQDifengCtr";
import { fullScore, lampBurns, landOf } from "../rules";
import { landName } from "../sideLineLooks";
import { hasReadyEvents, hasUnseenEvents } from "../VQBigWorldSmallMapRedData";

/**
 * The wished distance between dots; makeTrail stretches or shrinks it so that they divide each
 * stretch evenly.
 */
const DOT_STEP = 40;

/**
 * Any value other than Male gives the female picture.
 */
export const ownHeadURL = (): string =>
  `ui://VQCommon/legend_player_${DC.selfVo.sex === Sex.Male ? "male" : "female"}`;

/** A land's lamp burns once its last boss is passed. */
export const isLampLit = (mapId: number): boolean => lampBurns(DC.selfVo, mapId);

export function makeTrail(way: readonly PointLike[]): UIComponent {
  const trail = Layer.create();
  // Since the first point is cut off, the index of a point in the slice is that of its predecessor
  // in way. Fewer than two points give an empty trail.
  way.slice(1).forEach((to, at) => {
    const from = way[at];
    const steps = Math.round(Math.hypot(to.x - from.x, to.y - from.y) / DOT_STEP);
    // Both ends stay free of dots. A stretch of 200 has 5 steps and gets dots at 40, 80, 120 and
    // 160; one shorter than 60 rounds to a single step at most and gets none.
    for (let step = 1; step < steps; step++)
      trail
        .addChild(TrailDot.create())
        .setXY(
          from.x + ((to.x - from.x) * step) / steps,
          from.y + ((to.y - from.y) * step) / steps,
        );
  });
  return trail;
}

/**
 * The part that any drawn land has; showReachedLand calls it first and adds progress and marks.
 */
export function showIsland(mapId: number, cell: LandItem): void {
  cell.m_icon.url = mapPicture(`island_${mapId}`);
  cell.m_lamp.url = lampURL(isLampLit(mapId));
  cell.m_lab_name.text = landName(mapId);
}

/** A reached land, with how much of it is done. */
export function showReachedLand(mapId: number, cell: LandItem): void {
  showIsland(mapId, cell);
  cell.m_lab_prog.text = `${landOf(DC.selfVo, mapId)?.subLineFinishArr.length}/${fullScore(mapId)}`;
  cell.m_img_new.visible = hasUnseenEvents(mapId);
  cell.m_red.callFor(VQDifengCtr.ins.calls(mapId), hasReadyEvents(mapId));
}
