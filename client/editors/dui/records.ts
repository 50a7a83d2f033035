/** What the debug UI keeps, and what it hands out for the length of a frame. */
import type { UIInput } from "../../../engine";
import { Rect, type Vec2 } from "../../src/module/combat/core/rect";
import type { DuiSkin } from "./skin";
import type { Surface } from "./Surface";

export enum InteractionType {
  /** Labels: they take the hover, and no click. */
  None,
  Click,
}

/** Which widget something is about. An empty id means none. */
export class Interaction {
  id = "";
  type = InteractionType.None;

  init(id: string, type: InteractionType): this {
    this.id = id;
    this.type = type;
    return this;
  }

  initFrom({ id, type }: Interaction): this {
    return this.init(id, type);
  }

  reset(): void {
    this.init("", InteractionType.None);
  }

  equals({ id, type }: Interaction): boolean {
    return this.id === id && this.type === type;
  }
}

export enum duiAllocRectStyles {
  Normal,
  /** The given width, at the right edge of the area. */
  FixedWidthAndAlignRight,
}

/** How the next rectangle is allocated, and only that one. */
export class AllocParams {
  style = duiAllocRectStyles.Normal;
  width = 0;
  height = 0;

  reset(): void {
    this.style = duiAllocRectStyles.Normal;
    this.width = this.height = 0;
  }
}

/** An area that scrolls and cuts off what lies outside. */
export class Group {
  id = "";
  readonly rc = new Rect();
  /** The caller's own vector: scrolling changes it. */
  offset: Vec2 = { x: 0, y: 0 };
  borderX = 0;
  borderY = 0;

  get ox(): number {
    return this.rc.x + this.offset.x + this.borderX;
  }

  get oy(): number {
    return this.rc.y + this.offset.y + this.borderY;
  }

  init(id: string, { x, y, w, h }: Rect, offset: Vec2, borderX: number, borderY: number): this {
    this.rc.init(x, y, w, h);
    return Object.assign(this, { id, offset, borderX, borderY });
  }
}

/** The gaps that `beginCompact` has taken away. */
export class CompactState {
  xGap = 0;
  yGap = 0;
  extendX = 0;
  extendY = 0;

  init(xGap: number, yGap: number, extendX: number, extendY: number): this {
    return Object.assign(this, { xGap, yGap, extendX, extendY });
  }
}

export class Alloc2RectResult {
  inner!: Rect;
  outer!: Rect;

  init(inner: Rect, outer: Rect): this {
    this.inner = inner;
    this.outer = outer;
    return this;
  }
}

export interface Mouse extends Vec2 {
  /** How far it has moved in this frame. */
  dx: number;
  dy: number;
  /** Of the wheel, in this frame: positive towards the user. */
  wheel: number;
  /** A press, or a release, came in this frame. */
  hasDownEvent: boolean;
  hasUpEvent: boolean;
}

export interface ComboOption<T = number> {
  text: string;
  value: T;
}

/** The open list of a combo. */
export interface ContextMenu {
  /** The combo's full id. */
  id: string;
  readonly rc: Rect;
  options: readonly ComboOption<unknown>[];
  value: unknown;
  offset: Vec2;
  /** What was clicked. The combo takes it in the next frame. */
  chosen: ComboOption<unknown> | undefined;
  /** A release beside it: it goes in the next frame, when a click on its own combo is known. */
  isClosing: boolean;
}

/** One an editor. It keeps what the pointer and the keyboard are about; values stay with the caller. */
export interface DuiContext {
  readonly mouse: Mouse;
  /** The widget found under the pointer so far in this frame. */
  readonly lastHot: Interaction;
  /** The one that was under the pointer at the end of the last frame. */
  readonly curHot: Interaction;
  /** The one that was pressed, until the release. */
  readonly curInteract: Interaction;
  /** The one that was clicked in the last frame. */
  readonly curExecuted: Interaction;
  /** The text field that is being edited. */
  readonly curEdit: Interaction;
  /** The last one registered. */
  readonly lastInteraction: Interaction;
  /** Lies over the field that is being edited. */
  readonly textInput: UIInput;
  /** What stands in the number field that is being edited, letter for letter. */
  textInputLastNumberString: string | undefined;
  /** The field being edited has been drawn in this frame. */
  isEditSeen: boolean;
  /** Shown beside the pointer at the end of this frame. */
  readonly tips: { text: string; color: string }[];
  /** As measured in the last frame. */
  readonly lastTipSize: { width: number; height: number };
  readonly skin: DuiSkin;
  readonly g: Surface;
  /** The layout cursor, and how far the area reaches to the right and down. */
  cx: number;
  cy: number;
  maxx: number;
  maxy: number;
  group: Group | undefined;
  isOverGroup: boolean;
  menu: ContextMenu | undefined;
  /** The menu is being drawn, so that it does not lie in its own way. */
  isInMenu: boolean;
  readonly nextAlloc: AllocParams;
  readonly scopes: string[];
}
