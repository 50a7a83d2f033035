/*
 * Draws the skeleton editor's panels and takes clicks, typing and drags into the shared state.
 * Opening and playing are left to the editor module; speed and scale are only stored here and
 * applied by the frame update. Height and points are edited in editMeta, a working copy for the
 * open skeleton. Both ways of changing it, the number fields and the dragged marks, end in
 * keepMeta, which writes it into the metas that are exported.
 */
import type { Rect, Vec2 } from "../../src/module/combat/core/rect";
import { VQSkinTbl } from "../../src/tbl";
import { VQResUrlEm } from "../../src/VQDefines";
import {
  curDUI,
  duiAllocRectStyles,
  duiBeginGroup,
  duiButton,
  duiChecker,
  duiEditNumber,
  duiEditStr,
  duiEndGroup,
  duiHotRect,
  duiLabel,
  duiNextAlloc,
  duiNextLine,
  duiPopID,
  duiPushID,
  duiSelect,
  rect,
} from "../dui";
import { prefixLabel, seperateLine, titleLabel } from "../kit/labels";
import { withFieldWidth } from "../kit/props";
import { openFile, openPath, play, type SpineEditor } from "./editor";
import { DOT_RADIUS } from "./marks";
import { createEditPoint, type EditPoint, exportMetas, keepMeta, takeOwnMeta } from "./metas";

const NUMBER_WIDTH = 150;
const NAME_WIDTH = 230;
const SPEEDS = [0.25, 0.5, 1, 2];
const SCALES = [0.5, 1, 2, 3];

/** The game's own skeletons, and those in files. */
export function editSkeletons(state: SpineEditor, rc: Rect): void {
  duiBeginGroup("skeletons", rc, state.listOffset);
  titleLabel("骨骼");
  if (duiButton("打开文件")) void openFile(state);
  duiLabel("过滤");
  state.filter = withFieldWidth(300, () => duiEditStr("过滤", state.filter));
  duiNextLine();
  // Several skins may share one skeleton, which is listed once.
  const seen = new Set<string>();
  for (const { res } of VQSkinTbl.getAllCfg()) {
    if (seen.has(res) || !res.includes(state.filter)) continue;
    seen.add(res);
    const url = VQResUrlEm.skillBaseUrl + res;
    // Marked only when loading is done, since editMeta is set after it.
    if (duiSelect(res, state.editMeta?.url === url)) void openPath(state, url);
    duiNextLine();
  }
  duiEndGroup();
}

export function editAnimations(state: SpineEditor, rc: Rect): void {
  duiBeginGroup("animations", rc, state.animOffset);
  state.templet?.animationNames.forEach((name, index) => {
    duiNextAlloc(duiAllocRectStyles.FixedWidthAndAlignRight, rc.w);
    if (duiSelect(name, index === state.selAnimIndex)) {
      // Has to be set before play, which reads the index from the state.
      state.selAnimIndex = index;
      play(state);
    }
    duiNextLine();
  });
  duiEndGroup();
}

export function showEvents({ events }: SpineEditor, rc: Rect): void {
  duiBeginGroup("events", rc, { x: 0, y: 0 });
  titleLabel("动画事件");
  for (const { name, seconds } of events) {
    duiLabel(`${seconds.toFixed(2)}秒 ${name}`);
    duiNextLine();
  }
  duiEndGroup();
}

export function editPlay(state: SpineEditor, rc: Rect): void {
  duiBeginGroup("play", rc, { x: 0, y: 0 });
  prefixLabel("速度", 90);
  for (const speed of SPEEDS)
    if (duiSelect(`${speed}倍`, state.animSpeed === speed)) state.animSpeed = speed;
  if (duiButton("重播")) play(state);
  if (duiChecker("循环", state.loop)) {
    state.loop = !state.loop;
    // The loop flag is handed over when an animation starts, so a change needs a new start.
    play(state);
  }
  duiLabel("循环");
  duiNextLine();
  prefixLabel("缩放", 90);
  for (const scale of SCALES)
    if (duiSelect(`×${scale}`, state.scale === scale)) state.scale = scale;
  if (duiChecker("标记", state.showMetas)) state.showMetas = !state.showMetas;
  duiLabel("显示标记");
  duiEndGroup();
}

export function editMetas(state: SpineEditor, rc: Rect): void {
  const { editMeta: meta, metas, toasts, templet } = state;
  duiBeginGroup("metas", rc, state.metaOffset);
  titleLabel(meta?.basename ?? "没有打开骨骼");
  if (duiButton("导出元数据")) {
    exportMetas(metas);
    toasts.upItems("放到client/public/dynamic，游戏就会读取");
  }
  // Counts the entries in memory, including those added since the file was loaded.
  duiLabel(`文件里有${Object.keys(metas).length}个骨骼`);
  duiNextLine();
  if (meta) {
    // The meta is changed in place, so only a text of it can tell later whether anything differs.
    // Without a change nothing is kept, and merely opening a skeleton adds no entry to the export.
    const before = JSON.stringify(meta);
    // Keeps the fields apart from those of another skeleton, whose points may have the same names.
    duiPushID(meta.url);
    seperateLine();
    if (duiButton("取用骨骼自带的高度和点") && templet?.puppet) takeOwnMeta(meta, templet.puppet);
    duiNextLine();
    withFieldWidth(NUMBER_WIDTH, () => {
      prefixLabel("高", NAME_WIDTH);
      meta.height = duiEditNumber("高", meta.height);
      duiNextLine();
      editPoints(meta.points);
    });
    prefixLabel("新的点", NAME_WIDTH);
    const name = withFieldWidth(NAME_WIDTH, () => duiEditStr("新的点", state.newPoint)).trim();
    state.newPoint = name;
    if (duiButton("添加点")) {
      // Names must be unique: keepMeta stores the points by name, where a second one would replace
      // the first, and the IDs of fields and marks are made from them.
      if (!name || meta.points.some((point) => point.name === name))
        toasts.upItems(name ? "已经有这个点了" : "先写上点的名字");
      else {
        // Starts on the root's axis, a quarter of the height up: -25 for a height of 100.
        meta.points.push(createEditPoint(name, 0, -Math.round(meta.height / 4)));
        state.newPoint = "";
      }
    }
    duiPopID();
    if (JSON.stringify(meta) !== before) keepMeta(metas, meta);
  }
  duiEndGroup();
}

/** The height mark and the points are drawn along by the pointer. */
export function dragMarks(state: SpineEditor): void {
  const { editMeta, metas, spineRoot, scale, showMetas } = state;
  if (!editMeta || !showMetas) return;
  const { mouse, curInteract } = curDUI();
  const reach = 2 * DOT_RADIUS;
  // Forgotten once nothing is held, so that the next drag measures its own.
  if (!curInteract.id) state.grip = undefined;
  /** Where the mark comes to, in whole units of the skeleton; nothing while it rests. */
  const drag = (id: string, x: number, y: number): Vec2 | undefined => {
    const [markX, markY] = [spineRoot.x + x * scale, spineRoot.y + y * scale];
    // Twice the dot's radius to each side, a square of 40 that does not grow with the scale. It is
    // laid out before the check below, which depends on it being held.
    duiHotRect(id, rect(markX - reach, markY - reach, 2 * reach, 2 * reach));
    if (curInteract.id !== id || (mouse.dx === 0 && mouse.dy === 0)) return undefined;
    // Measured once, at the first movement, from where the pointer was before it. With a mark at
    // 300 and a pointer going from 305 to 309, the grip is 300 - 309 + 4 = -5 and the mark comes
    // to 304. With the root at 200 and a scale of 2 that is unit 52, from 50. Keeping the grip
    // stops the rounding from adding up.
    const grip = (state.grip ??= { x: markX - mouse.x + mouse.dx, y: markY - mouse.y + mouse.dy });
    const to = (at: number, root: number) => Math.round((at - root) / scale);
    return { x: to(mouse.x + grip.x, spineRoot.x), y: to(mouse.y + grip.y, spineRoot.y) };
  };
  const top = drag("mark/height", 0, -editMeta.height);
  if (top) {
    // Only the vertical part counts, and a mark pulled below the root gives 0.
    editMeta.height = Math.max(0, -top.y);
    keepMeta(metas, editMeta);
  }
  for (const point of editMeta.points) {
    const place = drag(`mark/point/${point.name}`, point.x, point.y);
    if (!place) continue;
    Object.assign(point, place);
    keepMeta(metas, editMeta);
  }
}

function editPoints(points: EditPoint[]): void {
  // A copy, as deleting shortens the list during the loop; the caller notices the change and keeps
  // it.
  for (const point of [...points]) {
    duiPushID(point.name);
    prefixLabel(point.name, NAME_WIDTH);
    // The label is drawn while the argument is worked out, and so stands before its field.
    point.x = duiEditNumber(duiLabel("x"), point.x);
    point.y = duiEditNumber(duiLabel("y"), point.y);
    if (duiButton("删除")) points.splice(points.indexOf(point), 1);
    duiPopID();
    duiNextLine();
  }
}
