/** Heroes, pets and monsters side by side on a grid, with their bars at the height that the game gives them. */
import { clock, type DisplayNode, MetaManager, stage } from "../../../engine";
import { ActorType } from "../../message/enums";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { type Rect, rectLeft, type Vec2 } from "../../src/module/combat/core/rect";
import {
  duiBegin,
  duiBeginGroup,
  duiButton,
  duiChecker,
  type DuiContext,
  duiEditInt,
  duiEditNumber,
  duiEnd,
  duiEndGroup,
  duiLabel,
  duiNextLine,
  duiPopID,
  duiPushID,
  rect,
} from "../dui";
import { Surface } from "../dui/Surface";
import {
  type ActorSelection,
  editActorSelection,
  makeDefaultActorSelection,
  titleOf,
} from "../kit/actors";
import { titleLabel } from "../kit/labels";
import { withFieldWidth } from "../kit/props";
import {
  createActorView,
  disposePreview,
  type PreviewActor,
  PreviewActorFlags,
  updatePreview,
} from "./previews";

const BG_ORDER = 1000;
const PANEL_WIDTH = 600;
const NUMBER_WIDTH = 110;
const GROUND = "#000000";
const LINE = "#787878";
const LINE_WIDTH = 3;
/** Between two figures. */
const GAP = 40;
/** From a figure's height to the feet of who stands above it. */
const BAR_ROOM = 80;

/**
 * Whatever must outlast a frame is kept here, since the panels are drawn anew each time. Each
 * offset belongs to one panel group and is handed to it again in every frame.
 */
export interface GEditor {
  dui: DuiContext;
  caster: ActorSelection;
  offset: Vec2;
  previewsOffset: Vec2;
  scalesOffset: Vec2;
  gridWidth: number;
  gridHeight: number;
  previews: PreviewActor[];
  /** Ground and grid; the figures lie in it. */
  bg: Surface;
}

/**
 * Puts the ground on the stage and lifts root one step above it, so that the panels stay over the
 * figures. The frame listener then does all further work on the one editor object that is also
 * returned, which is why a caller sees the live list of previews.
 */
export function actorHeightEditor(root: DisplayNode, dui: DuiContext): GEditor {
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
  const bg = stage.addChild(new Surface());
  bg.zOrder = BG_ORDER;
  root.zOrder = BG_ORDER + 1;
  const editor: GEditor = {
    dui,
    caster: makeDefaultActorSelection(ActorType.Monster),
    offset: { x: 0, y: 0 },
    previewsOffset: { x: 0, y: 0 },
    scalesOffset: { x: 0, y: 0 },
    gridWidth: 200,
    gridHeight: 200,
    previews: [],
    bg,
  };
  clock.on("frame", root, () => update(editor));
  return editor;
}

/**
 * The panels come first because they change the numbers and the list that drawPreviews reads: an
 * edit is thus laid out in the same frame. The ground is drawn before the grid, which it would
 * otherwise cover, and flush() comes after the last line has been drawn.
 */
function update(editor: GEditor): void {
  const { bg, dui, caster, offset } = editor;
  const { width, height } = stage;
  bg.clear();
  bg.drawRect(0, 0, width, height, GROUND);
  duiBegin(dui);
  const selection = rectLeft(rect(0, 0, width, height), PANEL_WIDTH);
  editActorSelection("caster", "选择角色", caster, selection, offset);
  editPreviews(editor, rect(PANEL_WIDTH, 0, PANEL_WIDTH, height / 2));
  editScales(editor, rect(PANEL_WIDTH, height / 2, PANEL_WIDTH, height / 2));
  duiEnd();
  drawPreviews(editor, 2 * PANEL_WIDTH);
  bg.flush();
}

/** Who is shown. */
function editPreviews(editor: GEditor, rc: Rect): void {
  const { previews, caster } = editor;
  duiBeginGroup("previews", rc, editor.previewsOffset);
  titleLabel("对比");
  if (caster.value && duiButton(`加入${titleOf(caster.value)}§add`))
    previews.push(createActorView(caster.type, caster.value));
  duiNextLine();
  // Runs over a copy, since a deletion shortens the list during the loop. The ids of the rows
  // below therefore stay the same until the next frame.
  for (const [at, preview] of [...previews.entries()]) {
    duiPushID(String(at));
    if (duiButton("删除")) {
      // Looked up again instead of using `at`, which is a place in the copy and no longer fits
      // once an earlier row has been removed.
      previews.splice(previews.indexOf(preview), 1);
      disposePreview(preview);
    }
    // A true answer is taken as a click and not as the new state, so the bit is flipped: 0 becomes
    // 1, and the next click makes it 0 again.
    if (duiChecker("转身", (preview.flags & PreviewActorFlags.FlipX) !== 0))
      preview.flags ^= PreviewActorFlags.FlipX;
    duiLabel(`转身　${titleOf(preview.value)}`);
    duiPopID();
    duiNextLine();
  }
  duiEndGroup();
}

/** Of the grid, and of each figure. What is found good here is written into the sheets. */
function editScales(editor: GEditor, rc: Rect): void {
  duiBeginGroup("scales", rc, editor.scalesOffset);
  titleLabel("尺寸");
  withFieldWidth(NUMBER_WIDTH, () => {
    // Held at 0 or more. 0 means no lines in this direction, and for the height also no snapping
    // of the feet.
    editor.gridWidth = Math.max(0, duiEditInt(duiLabel("格宽"), editor.gridWidth));
    editor.gridHeight = Math.max(0, duiEditInt(duiLabel("格高"), editor.gridHeight));
    duiNextLine();
    editor.previews.forEach((preview, at) => {
      duiPushID(String(at));
      const { height } = MetaManager.getSpineMeta(preview.url);
      // A figure 400 high with the scales 1 and 1.25 is shown as 500. The label is drawn before
      // the two fields, so an edit shows in it one frame later.
      const scale = preview.cfgScale * preview.skinScale;
      duiLabel(`${titleOf(preview.value)}：高${Math.round(height * scale)}`);
      duiNextLine();
      preview.cfgScale = duiEditNumber(duiLabel("自身缩放"), preview.cfgScale);
      preview.skinScale = duiEditNumber(duiLabel("皮肤缩放"), preview.skinScale);
      duiPopID();
      duiNextLine();
    });
  });
  duiEndGroup();
}

/** From left to right on a line of the grid; who has no room there stands on a higher one. */
function drawPreviews(editor: GEditor, startX: number): void {
  const { previews, bg, gridHeight } = editor;
  drawGrid(editor, startX);
  const { width, height } = stage;
  // The nearest line at or above y: with a grid of 200, 1799 gives 1600. Without a grid height y
  // is kept, which also avoids a division by 0.
  const onLine = (y: number) => (gridHeight > 0 ? Math.floor(y / gridHeight) * gridHeight : y);
  const left = startX + GAP; // a tail may stick out
  let [x, ground, tallest] = [left, onLine(height - 1), 0];
  for (const preview of previews) {
    // Must come before the measuring: it makes the skeleton when it can, and sets the scale from
    // which width and height are taken.
    updatePreview(bg, preview);
    const { sk } = preview;
    // Still loading: it takes no room yet, and those after it move along once it is there.
    if (!sk) continue;
    // The scale of a turned figure is negative, hence the absolute value. A width of 300 at 1.25
    // takes 375 + 40 = 415.
    const w = sk.width * Math.abs(sk.scaleX) + GAP;
    const barTop = MetaManager.getSpineMeta(preview.url).height * Math.abs(sk.scaleY) + BAR_ROOM;
    // The first figure of a row stays even if it is too wide, as a new row would give it no more
    // room.
    if (x > left && x + w > width) {
      x = left;
      // Clears the tallest of the row below. From 1600, with a figure of 500 and its 80 for the
      // bar, 1020 is left, which snaps to 1000.
      ground = onLine(ground - tallest);
      tallest = 0;
    }
    // Set by its middle; as w includes the gap, half of it falls on either side.
    sk.setXY(x + w / 2, ground);
    x += w;
    tallest = Math.max(tallest, barTop);
  }
}

function drawGrid({ bg, gridWidth, gridHeight }: GEditor, startX: number): void {
  const { width, height } = stage;
  // -1 keeps the loop from running, where dividing by 0 would make it endless. From 1200 to 3700
  // in steps of 200 there are 12 whole columns, so 13 lines, the last at 3600.
  const columns = gridWidth > 0 ? Math.floor((width - startX) / gridWidth) : -1;
  for (let i = 0; i <= columns; i++) {
    const x = startX + i * gridWidth;
    bg.drawLine(x, 0, x, height, LINE, LINE_WIDTH);
  }
  const rows = gridHeight > 0 ? Math.floor(height / gridHeight) : -1;
  for (let i = 0; i <= rows; i++)
    bg.drawLine(startX, i * gridHeight, width, i * gridHeight, LINE, LINE_WIDTH);
}
