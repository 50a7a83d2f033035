/** Two actors face to face: any skill or treasure of one is played onto the other. */
import { clock, DisplayNode, stage } from "../../../engine";
import { ActorType } from "../../message/enums";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import type { Rect } from "../../src/module/combat/core/rect";
import { Camps } from "../../src/module/combat/logic";
import { getCombatLayers } from "../../src/module/combat/fightFlow";
import {
  duiBegin,
  duiBeginGroup,
  duiButton,
  type DuiContext,
  duiEditStr,
  duiEnd,
  duiEndGroup,
  duiLabel,
  duiNextLine,
  duiPopID,
  duiPushID,
  duiSelect,
  rect,
} from "../dui";
import { type ActorSelection, editActorSelection, makeDefaultActorSelection } from "../kit/actors";
import { titleLabel } from "../kit/labels";
import { castSkill, raiseAll, refreshPlayer, swapCasterTarget } from "./casting";
import { choicesOf } from "./choices";
import {
  type GEditor,
  makeDefaultPreviewSelection,
  type PreviewSelection,
  PrewviewType,
} from "./state";

const PANEL_WIDTH = 650;
const CONTROLS_HEIGHT = 70;

const KINDS: [PrewviewType, string][] = [
  [PrewviewType.Skill, "技能"],
  [PrewviewType.Antique, "宝物"],
];

/**
 * Sets up the board and its state, then leaves all work to a frame handler owned by `root`. No
 * player exists at first; `update` creates it once both sides have an actor.
 */
export function actorPreview(root: DisplayNode, dui: DuiContext): GEditor {
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
  const layers = getCombatLayers();
  const ground = new DisplayNode();
  // Put in at the root's own index, so the fight comes directly before the root among its
  // siblings.
  root.parent?.addChildAt(ground, root.parent.getChildIndex(root));
  for (const layer of [layers.combatLayer, layers.floatLayer])
    ground.addChild(layer).setSize(stage.width, stage.height);
  const editor: GEditor = {
    dui,
    layers,
    caster: makeDefaultActorSelection(ActorType.Hero),
    target: makeDefaultActorSelection(ActorType.Monster),
    casterOffset: { x: 0, y: 0 },
    targetOffset: { x: 0, y: 0 },
    bluePreview: makeDefaultPreviewSelection(Camps.Blue),
    redPreview: makeDefaultPreviewSelection(Camps.Red),
    playerDirty: false,
    player: undefined,
    shown: undefined,
  };
  clock.on("frame", root, () => update(editor));
  return editor;
}

function update(editor: GEditor): void {
  const { dui, player, shown } = editor;
  // When the shown fight's update returns true, the figures get up again, so a victim does not
  // stay down until the next cast.
  if (shown?.update(clock.deltaSeconds) && player) raiseAll(player);

  duiBegin(dui);
  const { width, height } = stage;
  // Negative numbers count from the right edge: on a stage 3000 wide, column 1 starts at 650 and
  // column -1 at 2350.
  const column = (at: number) =>
    rect(at < 0 ? width + at * PANEL_WIDTH : at * PANEL_WIDTH, 0, PANEL_WIDTH, height);
  const { caster, target, casterOffset, targetOffset } = editor;
  // Both editors are called before the results are looked at. With `||`, a change on the caster's
  // side would leave out the target's panel for that frame.
  const isOther = [
    editActorSelection("caster", "我方", caster, column(0), casterOffset),
    editActorSelection("target", "对手", target, column(-1), targetOffset),
  ].includes(true);
  editPreviewSelection(editor, "我方施放", editor.bluePreview, editor.caster, column(1));
  editPreviewSelection(editor, "对手施放", editor.redPreview, editor.target, column(-2));
  // What the four columns leave in the middle: on a stage 3000 wide, x is 1300 and w is 400.
  const [x, w] = [2 * PANEL_WIDTH, width - 4 * PANEL_WIDTH];
  duiBeginGroup("swap", rect(x, height - CONTROLS_HEIGHT, w, CONTROLS_HEIGHT), { x: 0, y: 0 });
  if (duiButton("双方对调")) swapCasterTarget(editor);
  if (!player) duiLabel("双方各选一个角色");
  duiEndGroup();
  duiEnd();

  // Rebuilt only after the panels are finished, so a change or a swap does not replace the player
  // halfway through a frame. The flag is cleared here, after its only reading.
  if (isOther || editor.playerDirty) refreshPlayer(editor);
  editor.playerDirty = false;
}

/** A click on a row casts it. */
function editPreviewSelection(
  editor: GEditor,
  title: string,
  preview: PreviewSelection,
  actor: ActorSelection,
  rc: Rect,
): void {
  duiBeginGroup(title, rc, preview.offset);
  // The two lists can show the same labels, so the ids of each are kept under its title.
  duiPushID(title);
  titleLabel(title);
  for (const [type, kind] of KINDS) {
    // `duiSelect` stands first so that both kinds are drawn each frame. A click on the kind
    // already chosen keeps the value and the filter.
    if (!duiSelect(kind, preview.type === type) || preview.type === type) continue;
    // A choice of the other kind would not be in the new list, so it is dropped together with the
    // filter and the scroll position.
    Object.assign(preview, { type, value: undefined, filter: "" });
    preview.offset.y = 0;
  }
  if (preview.value && duiButton("再放一次")) castSkill(editor, preview);
  duiNextLine();
  duiLabel("过滤");
  preview.filter = duiEditStr("过滤", preview.filter);
  duiNextLine();
  for (const choice of choicesOf(preview.type, actor.value)) {
    const text = `${choice.id} ${choice.name}`;
    // Id and name are matched as one text: "401" finds "40103 铁拳头★", and so does a part of the
    // name.
    if (!text.includes(preview.filter)) continue;
    if (duiSelect(text, preview.value?.id === choice.id)) {
      // Set before the cast, because `castSkill` reads the choice from the preview.
      preview.value = choice;
      castSkill(editor, preview);
    }
    duiNextLine();
  }
  duiPopID();
  duiEndGroup();
}
