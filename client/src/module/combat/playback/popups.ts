/** Numbers and words over actors. */
import { beginCoroutine, clamp, endCoroutine, stage } from "../../../../../engine";
import "../../../../res/ui/VQDamageNumber"; // comes with the playback, so that no number waits
import { showText, TextDamageType, TextTypes } from "../combat-text";
import { Delay } from "../core/time_scaled_async_tasks";
import type { Actor, CombatPlayer } from "./records";
import { getViewPos } from "./views";

/** Between two texts over one actor, on the playback's clock. */
const POPUP_GAP = 0.24;
/** A word that would have to wait longer is left out; a number never is. */
const LONGEST_WAIT = 0.6;
/** Half the width of a long number. */
const SCREEN_MARGIN = 100;
/** Texts shrink with the board, as far as they can be read. */
const LEAST_SCALE = 0.8;
const SKILL_NAME_RISE = 76;

/** (x, y) lies in the root's space. */
export function floatText(
  world: CombatPlayer,
  x: number,
  y: number,
  type: TextTypes,
  text: number | string,
  textDamageType = TextDamageType.None,
  prefix?: string,
): void {
  const { floatLayer } = world.layers;
  const point = world.root.localToGlobal(x, y);
  const onScreen = clamp(point.x, SCREEN_MARGIN, stage.width - SCREEN_MARGIN);
  floatLayer.globalToLocal(onScreen, point.y, point);
  const scale = Math.max(LEAST_SCALE, world.camera.targetScale);
  showText(floatLayer, point.x, point.y, type, text, textDamageType, prefix, scale);
}

/** It waits for its turn behind those that are rising over the same actor. */
export function popUp(
  player: CombatPlayer,
  actor: Actor,
  type: TextTypes,
  text: number | string,
  element?: TextDamageType,
  prefix?: string,
): void {
  const { clock, tempCoroutines } = player;
  const wait = Math.max(0, actor.nextPopupTime - clock.time);
  if (wait > LONGEST_WAIT && typeof text === "string") return;
  actor.nextPopupTime = clock.time + Math.min(wait, LONGEST_WAIT) + POPUP_GAP;
  const show = () => {
    const { x, y } = getViewPos(actor.view);
    floatText(player, x, y - actor.view.height * 0.72, type, text, element, prefix);
  };
  if (wait === 0) return show();
  const co = beginCoroutine(tempCoroutines);
  void co.task(new Delay(clock, wait)).then(() => {
    show();
    endCoroutine(tempCoroutines, co);
  });
}

/** Above the bar, where no number is. */
export function popUpSkillName(
  player: CombatPlayer,
  { view }: Actor,
  name: string,
  element: TextDamageType,
  iconURL: string,
): void {
  const { x, y } = getViewPos(view);
  floatText(player, x, y - view.height - SKILL_NAME_RISE, TextTypes.Skill, name, element, iconURL);
}
