/** The one skeleton that is open: its loading, its play and what it announces. */
import {
  Coroutine,
  type DisplayNode,
  escapeMarkup,
  type Puppet,
  type Skeleton,
  SkeletonEvent,
  type Templet,
  TempletLoaded,
  templets,
} from "../../../engine";
import type { Vec2 } from "../../src/module/combat/core/rect";
import type { FloatEffect } from "../../src/module/floatText/FloatEffect";
import type { Surface } from "../dui/Surface";
import { editorAPIs } from "../host";
import { createEditMeta, type EditMeta, type SpineMetas } from "./metas";

const MOST_EVENTS = 12;

export interface AnimationEvent {
  name: string;
  /** Into the animation. */
  seconds: number;
}

export interface SpineEditor {
  /** Holds the skeleton, whose root is at its 0, 0. */
  spineRoot: DisplayNode;
  /** Over it, with the same 0, 0. */
  topG: Surface;
  toasts: Pick<typeof FloatEffect, "upItems">;
  metas: SpineMetas;
  loop: boolean;
  selAnimIndex: number;
  animSpeed: number;
  scale: number;
  showMetas: boolean;
  animOffset: Vec2;
  metaOffset: Vec2;
  events: AnimationEvent[];
  editMeta: EditMeta | undefined;
  templet: Templet | undefined;
  spine: Skeleton | undefined;
  openCoroutine: Coroutine | undefined;
  /** The list of the game's skeletons, and a part of a name in it. */
  listOffset: Vec2;
  filter: string;
  newPoint: string;
  /** From the pointer to the mark that it drags. */
  grip: Vec2 | undefined;
}

export function createSpineEditor(
  spineRoot: DisplayNode,
  topG: Surface,
  toasts: SpineEditor["toasts"],
  metas: SpineMetas,
): SpineEditor {
  return {
    spineRoot,
    topG,
    toasts,
    metas,
    loop: true,
    selAnimIndex: 0,
    animSpeed: 1,
    scale: 1,
    showMetas: true,
    animOffset: { x: 0, y: 0 },
    metaOffset: { x: 0, y: 0 },
    events: [],
    editMeta: undefined,
    templet: undefined,
    spine: undefined,
    openCoroutine: undefined,
    listOffset: { x: 0, y: 0 },
    filter: "",
    newPoint: "",
    grip: undefined,
  };
}

/** A file that is no skeleton changes nothing. */
export async function openFile(state: SpineEditor): Promise<void> {
  const { openDialog, readString } = editorAPIs();
  const filters = [{ name: "Spine meta", extensions: ["sk"] }];
  const path = await openDialog(filters).catch(() => "");
  if (path === undefined) return;
  if (isSkeleton(await readString(path))) return openPath(state, path);
  const name = path.replace(/^.*\//, "") || "文件";
  state.toasts.upItems(`${escapeMarkup(name)}不是骨骼文件`);
}

/** In place of the one before, also when that is still loading. */
export async function openPath(state: SpineEditor, path: string): Promise<void> {
  closeFile(state);
  const co = (state.openCoroutine = new Coroutine());
  const url = path.replaceAll("\\", "/").replace(/\.sk$/, "");
  const templet = templets.getOrCreateTemplet(url);
  await co.task(new TempletLoaded(templet));
  if (templet.hasFailed) return state.toasts.upItems("骨骼加载失败");
  const spine = templet.buildArmature();
  state.editMeta = createEditMeta(state.metas, url);
  Object.assign(state, { templet, spine, selAnimIndex: 0 });
  state.spineRoot.addChild(spine);
  spine.on(SkeletonEvent.LABEL, spine, (name: string) => collectEvents(state, name));
  play(state);
}

/** The templet goes with its last skeleton. */
export function closeFile(state: SpineEditor): void {
  state.openCoroutine?.abort();
  state.spine?.dispose();
  state.openCoroutine = state.spine = state.templet = state.editMeta = undefined;
  state.events.length = 0;
}

/** From the animation's start. */
export function play(state: SpineEditor): void {
  state.events.length = 0;
  state.spine?.play(state.selAnimIndex, state.loop, true);
}

/** The latest stand first. */
function collectEvents({ events, templet, selAnimIndex }: SpineEditor, name: string): void {
  const seconds = templet?.puppet?.animations[selAnimIndex]?.motion.labels?.[name] ?? 0;
  events.unshift({ name, seconds });
  events.length = Math.min(events.length, MOST_EVENTS);
}

/** Whether it can be played from its first to its last animation. */
function isSkeleton(text: string | undefined): boolean {
  try {
    const { animations, views } = JSON.parse(text ?? "") as Pick<Puppet, "animations" | "views">;
    return (
      animations.length > 0 &&
      animations.every(({ motion, view }) => motion.tracks && Array.isArray(views[view]))
    );
  } catch {
    return false;
  }
}
