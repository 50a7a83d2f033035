import { chapterStops } from "../../../../art/scenes/places/chapterStops";
import { NodeEvent, type PointLike, timer, type UIObject } from "../../../../engine";
import {
  ChapterNode,
  MapArea,
  type RoadMap,
  roadMaps,
  type UI_VQMapViewNew,
  VQMapTargetPoint,
} from "../../../res/ui/VQMap";
import { DC } from "../../manager/DataCenter";
import {
  VQBigMapInfoTbl,
  VQBigMapNodeInfoTbl,
  VQChapterMapTbl,
  VQExploreEventSpecialTbl,
} from "../../tbl";
import { makeTrail, ownHeadURL } from "../VQBigWorld/view/marks";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { areaBossPicture, getAreaPec, treasureIcon } from "./chapters";
import { getChapterIdAndCount, isAreaBossBeaten, viewportOffset } from "./rules";

/** A node is named by its map × 100 + its number, from 1. */
export const NODES_A_MAP = 100;
export const BOSS_NODE = 1;
const HEAD_ASIDE = 96;

export enum NodeState {
  Ahead,
  Here,
  Passed,
}

export interface Stop {
  row: VQBigMapNodeInfoTbl;
  areaIdx: number;
  pos: PointLike;
  /** Where the head stands: beside the stop, and off the next one's name. */
  headX: number;
  node: ChapterNode;
  point: VQMapTargetPoint;
}

type Frame = Pick<UI_VQMapViewNew, "m_mapCon" | "m_name">;

const nodesOf = (mapId: number) => VQBigMapNodeInfoTbl.rows.filter((row) => row.mapId === mapId);

/** A chapter's stretch of the road ends at its boss. */
const areaIdxOf = ({ mapId, nodeId }: VQBigMapNodeInfoTbl): number =>
  nodesOf(mapId).filter((row) => row.nodeId < nodeId && row.nodeType === BOSS_NODE).length;

/** The number of the node at which the player stands on a land's road: the last one for a land behind him. */
export function reachedNode(mapId: number): number {
  const current = LevelMgr.getCurExploreAreaId();
  const areaIdx = VQChapterMapTbl.getCfgsByLand(mapId).filter((row) => row.areaId < current).length;
  const stretch = nodesOf(mapId).filter((row) => areaIdxOf(row) === areaIdx);
  if (stretch.length === 0) return nodesOf(mapId).length;
  if (getAreaPec(current) === 1) return stretch[stretch.length - 1].nodeId;
  const rooms = roomsReached();
  return (stretch.findLast(({ nodeName }) => rooms.has(nodeName)) ?? stretch[0]).nodeId;
}

/** By name, as the main screen tells where he is. Not every room has a node of its own. */
function roomsReached(): ReadonlySet<string | null> {
  const { curExploreEventId: here } = LevelMgr.getCurExploreData();
  const isPassed = ({ id }: VQExploreEventSpecialTbl) =>
    id <= here && getChapterIdAndCount(id)[0] === getChapterIdAndCount(here)[0];
  return new Set(VQExploreEventSpecialTbl.rows.filter(isPassed).map(({ note2 }) => note2));
}

/** A land's road in its frame: areas, their lines, the stops, and the head. */
export class Road {
  readonly mapUI: RoadMap;
  readonly stops: Stop[];
  readonly areas: { area: UIObject; line: UIObject }[];
  private zoom = 1;

  constructor(
    private readonly frame: Frame,
    readonly info: VQBigMapInfoTbl,
  ) {
    const declared = roadMaps.get(info.res);
    if (!declared) throw new Error(`The big map ${info.id} names no drawn map: ${info.res}`);
    const map = (this.mapUI = declared.create());
    const chapters = VQChapterMapTbl.getCfgsByLand(info.id);
    map.m_bg.url = `dynamic/VQMap/${info.res}/bg.jpg`;
    map.m_head.m_icon.url = ownHeadURL();
    frame.m_name.title = info.name;
    frame.m_mapCon.m_content.addChild(map);
    frame.m_mapCon.on(NodeEvent.RESIZE, map, () => timer.callLater(map, this.fit));
    this.fit();

    this.stops = nodesOf(info.id).map((row) => {
      const pos = chapterStops[row.nodeId - 1];
      // The last stop has the road at its right.
      const goesLeft = (chapterStops.at(row.nodeId)?.x ?? 0) < pos.x;
      const stop = {
        row,
        areaIdx: areaIdxOf(row),
        pos,
        headX: pos.x + (goesLeft ? HEAD_ASIDE : -HEAD_ASIDE),
        node: ChapterNode.create(),
        point: VQMapTargetPoint.create(),
      };
      stop.node.m_nodeType.selectedIndex = row.nodeType;
      stop.node.m_name.title = row.nodeName;
      stop.node.m_antique.url = treasureIcon(row.antique_id);
      if (row.nodeType === BOSS_NODE) {
        stop.node.m_spine.url = areaBossPicture(chapters.at(stop.areaIdx)?.areaId ?? 0);
        stop.node.m_headSide.selectedIndex = Number(goesLeft);
      }
      return stop;
    });
    this.areas = chapters.map((_, areaIdx) => {
      const own = this.stops.filter((stop) => stop.areaIdx === areaIdx).map((stop) => stop.pos);
      const before = this.stops.findLast((stop) => stop.areaIdx < areaIdx);
      const area = map.m_areas.addChild(MapArea.create());
      area.setXY(map.width / 2, own.reduce((sum, { y }) => sum + y, 0) / Math.max(1, own.length));
      return { area, line: map.m_areas.addChild(makeTrail(before ? [before.pos, ...own] : own)) };
    });
    // A name hangs under its stop: the near stops come first, or their pictures would lie over it.
    for (const { point, pos } of this.stops) map.m_nodes.addChild(point).setXY(pos.x, pos.y);
    for (const { node, pos } of this.stops) map.m_nodes.addChild(node).setXY(pos.x, pos.y);
  }

  /** On a broad screen the road is larger, not framed by the night. */
  private readonly fit = (): void => {
    const { frame, mapUI } = this;
    this.zoom = Math.max(1, frame.m_mapCon.width / mapUI.width);
    mapUI.set({ scale: this.zoom });
    frame.m_mapCon.m_content.setSize(mapUI.width * this.zoom, mapUI.height * this.zoom);
  };

  /** Marks the stops for a player who stands at this node. */
  standAt(nodeId: number): void {
    const chapters = VQChapterMapTbl.getCfgsByLand(this.info.id);
    for (const { row, areaIdx, node, point } of this.stops) {
      const isBeaten =
        row.nodeType === BOSS_NODE &&
        isAreaBossBeaten(DC.selfVo, chapters.at(areaIdx)?.areaId ?? 0);
      const state =
        row.nodeId === nodeId && isBeaten
          ? NodeState.Passed
          : NodeState.Here + Math.sign(nodeId - row.nodeId);
      node.m_c1.selectedIndex = point.m_c1.selectedIndex = state;
    }
  }

  getViewportXY({ x, y }: PointLike): PointLike {
    const { m_mapCon: con } = this.frame;
    return {
      x: viewportOffset(x * this.zoom, con.width, this.mapUI.width * this.zoom),
      y: viewportOffset(y * this.zoom, con.height, this.mapUI.height * this.zoom),
    };
  }

  lookAt(pos: PointLike): void {
    const { x, y } = this.getViewportXY(pos);
    this.frame.m_mapCon.scrollPane.setPosX(-x);
    this.frame.m_mapCon.scrollPane.setPosY(-y);
  }

  putHead({ headX, y }: { headX: number; y: number }): void {
    this.mapUI.m_head.setXY(headX, y);
  }
}
