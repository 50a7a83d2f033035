import {
  type Pointer,
  type PointLike,
  releaseOwner,
  type UIComponent,
  type UIObject,
} from "../../../../engine";
import type { VQ_oneHSData } from "../../../message/vq/VQHorcruxMsg";
import type { StoneView } from "../../../res/ui/VQHQ/plate";
import type { DragFrom } from "./VQHQ";

export interface DragData {
  stone: VQ_oneHSData;
  from: DragFrom;
}

interface Target {
  ui: UIObject;
  onMove?(stone: StoneView, data: DragData): void;
  onDrop(stone: StoneView, data: DragData): void;
}

/** Above the finger, so that the thumb does not hide where the stone goes. */
const LIFT = 130;

/** Carries one soul stone under the finger, and hands it to whom it is dropped on. */
export class VQHQDragMgr {
  /** What is being carried. */
  stone: StoneView | undefined = undefined;
  /** By the press that has lifted it: lets it go as if beside every target. */
  private giveUp: { press: Pointer; run(): void } | undefined = undefined;

  private readonly targets: Target[] = [];

  constructor(
    private readonly area: UIComponent,
    private readonly onStart: () => void,
  ) {}

  addTarget(target: Target): void {
    this.targets.push(target);
  }

  /** `onDragOut` gets a stone that is dropped beside every target, or whose finger is lost. */
  startDrag(
    stone: StoneView,
    data: DragData,
    press: Pointer,
    onDragOut: (stone: StoneView, data: DragData) => void,
  ): void {
    this.onStart();
    this.stone = stone;
    this.area.addChild(stone);
    stone.touchable = false;
    this.giveUp = { press, run: () => onDragOut(stone, data) };
    const carry = (finger: Pointer) => {
      const { x, y } = this.area.globalToLocal(finger.stageX, finger.stageY);
      stone.setXY(
        x - (stone.width * stone.scaleX) / 2,
        y - LIFT - (stone.height * stone.scaleY) / 2,
      );
    };
    carry(press);
    press.follow(
      this,
      (finger) => {
        if (this.stone !== stone) return; // the view has closed under his hand
        carry(finger);
        for (const target of this.targets) target.onMove?.(stone, data);
      },
      (_, isLost) => {
        if (this.stone !== stone) return;
        this.stone = undefined;
        const target = isLost ? undefined : this.targets.find(({ ui }) => isOver(stone, ui));
        if (target) target.onDrop(stone, data);
        else onDragOut(stone, data);
      },
    );
  }

  /** Where the finger is while the middle of a carried stone is over this point of the stage. */
  fingerFor({ x, y }: PointLike): PointLike {
    const at = this.area.globalToLocal(x, y);
    return this.area.localToGlobal(at.x, at.y + LIFT);
  }

  /** The press that carries it was only a tap, or is lost. */
  putBack(press: Pointer): void {
    if (!this.stone || this.giveUp?.press !== press) return;
    this.stone = undefined;
    this.giveUp.run();
  }

  /** The view closes, for now or for good: whatever is in the air is let go. */
  onDestroy(): void {
    releaseOwner(this);
    this.stone?.dispose();
    this.stone = undefined;
  }
}

/** Whether the middle of the stone lies on it. */
function isOver(stone: StoneView, ui: UIObject): boolean {
  const { x, y } = stone.localToGlobal(stone.width / 2, stone.height / 2);
  const at = ui.globalToLocal(x, y);
  return at.x >= 0 && at.y >= 0 && at.x <= ui.width && at.y <= ui.height;
}
