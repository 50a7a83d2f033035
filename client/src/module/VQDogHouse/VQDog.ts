import { NodeEvent, type Pointer, stage, timer, tweenMs, type UIObject } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  DogEventEm,
  type DogTalkEm,
  VQFurnitureType,
} from "../../../message/enums";
import { UI_VQDog } from "../../../res/ui/VQDogHouseView";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { chance } from "../../../../engine/core";
import {
  VQPartnerInteractActiveTbl,
  VQPartnerInteractMoodTbl,
  VQPartnerInteractTbl,
} from "../../tbl";
import { liftOut } from "../../tools/liftOut";
import { PLACES } from "./rules";
import type { VQDogDataBase } from "./VQDogDataBase";
import type { DogReply } from "./VQDogNet";
import { VQDogBubble } from "./VQDogTypes";

const CARRIED_ABOVE = 46;
/** From his middle to the near edge of his words. */
const TAIL = 40;
const [OVERHEAD, UNDERFOOT] = [-230, 62];
const MOOD_EVENTS = [DogEventEm.Find, DogEventEm.Present, DogEventEm.Stroke];

const eventSigns: Record<DogEventEm, string> = {
  [DogEventEm.Find]: "bone",
  [DogEventEm.Stroke]: "pets",
  [DogEventEm.Furniture]: "furniture",
  [DogEventEm.Present]: "gift",
};

/** What the home does when he is touched. */
export interface DogKeeper {
  tapped(): void;
  /** False when he will not be picked up. */
  lifted(): boolean;
  carried(pointer: Pointer): void;
  dropped(): void;
  asked(bubble: VQDogBubble): void;
}

/** The dog in his home: what he shows and says, and how he is touched. */
export class VQDog extends UI_VQDog.Base {
  keeper: DogKeeper | undefined = undefined;
  bubbleType = VQDogBubble.None;
  _showBubble = true;
  private dataMgr: VQDogDataBase | undefined = undefined;
  private isCarried = false;

  override onConstruct(): void {
    const { m_bubble: bubble } = this;
    this.m_talk.m_c1.selectedIndex = 0;
    bubble.setClick(() => this.keeper?.asked(this.bubbleType));
    bubble.on(NodeEvent.DOWN, this, this.onBubblePress);
    this.m_body.on(NodeEvent.DOWN, this, this.onPress);
    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply);
    E.ins.on(EventName.VQ_DOG_BUBBLE_UPDATE, this, this.onBubbleUpdate);
  }

  init(dataMgr: VQDogDataBase): void {
    this.dataMgr = dataMgr;
    this._refreshBubble();
  }

  /** He says something that suits the occasion and his mood. */
  say(talk: DogTalkEm): void {
    const mood = VQPartnerInteractMoodTbl.getCfgByMood(this.dataMgr?.vq_partner.moodNum ?? 0);
    const lines = VQPartnerInteractTbl.getAllCfg().filter(
      ({ type, para1 }) => type === talk && (para1 === 0 || para1 === mood?.id),
    );
    if (lines.length === 0) return;
    this.showLine(chance.pick(lines));
  }

  showLine({ dialog, time }: { dialog: string; time: number }): void {
    const { m_talk: talk } = this;
    // His words would lie over what can be done with him, or over the furniture that is chosen meanwhile.
    if (this.m_c1.selectedIndex === 1 || !this.touchable) return;
    // The guide has him speak himself.
    if (game.VQNoviceGuideCtrl?.ins.isTeaching) return;
    talk.title = dialog;
    talk.visible = true;
    this.turnTalk();
    talk.m_t0.play();
    this.showBubble();
    timer.once(time * 1000, this, this.endTalk);
  }

  /**
   * Where the screen ends beside him, his words stand on his other side, and below him where they would lie
   * under `signs` or over one of `things`: he walks, and his home is moved.
   */
  turnTalk(signs: readonly UIObject[] = [], things: readonly UIObject[] = []): void {
    const { m_talk: talk } = this;
    if (!talk.visible) return;
    const isTurned = this.localToGlobal(talk.width - TAIL).x > stage.width;
    const left = isTurned ? TAIL - talk.width : -TAIL;
    const from = this.localToGlobal(left, OVERHEAD - talk.height);
    const to = this.localToGlobal(left + talk.width, OVERHEAD);
    const isTaken = signs.some((sign) => {
      const { x, y, width, height } = sign.localToGlobalRect();
      return x < to.x && x + width > from.x && y < to.y && y + height > from.y;
    });
    const isCovered = things.some((thing) => {
      const { x, y } = thing.localToGlobal(thing.width / 2, thing.height / 2);
      return x < to.x && x > from.x && y < to.y && y > from.y;
    });
    const isBelow = isTaken || isCovered;
    talk.m_c1.selectedIndex = Number(isTurned);
    talk.m_bg.scaleY = isBelow ? -1 : 1;
    talk.set({
      x: isTurned ? TAIL : -TAIL,
      y: isBelow ? UNDERFOOT : OVERHEAD,
      pivotX: Number(isTurned),
      pivotY: Number(!isBelow),
    });
  }

  endTalk(): void {
    this.m_talk.visible = false;
    this.showBubble();
  }

  /** Held up by the scruff, he hangs above his shadow. */
  lift(isLifted: boolean): void {
    tweenMs.to(this.m_box, { offsetY: isLifted ? -CARRIED_ABOVE : 0 }, 140);
    this.m_shadow.alpha = isLifted ? 0.5 : 1;
  }

  _refreshBubble(): void {
    this.bubbleType = this.needOf();
    this.m_bubble.m_img_icon.icon = `dynamic/sign/${this.signOf(this.bubbleType)}.png`;
    this.showBubble();
  }

  override dispose(): void {
    E.ins.offAllCaller(this);
    timer.clearAll(this);
    super.dispose();
  }

  private showBubble(): void {
    const shows =
      this.bubbleType !== VQDogBubble.None &&
      this._showBubble &&
      !this.m_talk.visible &&
      this.m_c1.selectedIndex === 0;
    this.m_c3.selectedIndex = Number(shows);
  }

  /** The first of his needs that holds. A visited dog asks nobody but his master. */
  private needOf(): VQDogBubble {
    const { dataMgr } = this;
    if (!dataMgr?.isSelf || dataMgr.isDie) return VQDogBubble.None;
    if ((dataMgr.vq_partner.t_iNum ?? 0) > 0 && !dataMgr.isIll) return VQDogBubble.Friendship;
    if (dataMgr.isHungry || dataMgr.isIll) return VQDogBubble.Food;
    if (dataMgr.eventOf(MOOD_EVENTS) !== undefined) return VQDogBubble.Mood;
    const [bubble = VQDogBubble.None, , isDone] =
      DC.getCustomData<[VQDogBubble, number, number]>(
        CustomIndexEm.VQDog,
        CustomKey.VQDogFurnitureBubbleTime,
      ) ?? [];
    return isDone === 0 ? bubble : VQDogBubble.None;
  }

  private signOf(bubble: VQDogBubble): string {
    const { dataMgr } = this;
    if (bubble === VQDogBubble.Friendship) return "affinity";
    if (bubble === VQDogBubble.Food) return dataMgr?.isIll ? "heal" : "feed";
    const kinds = bubble === VQDogBubble.Mood ? MOOD_EVENTS : [DogEventEm.Furniture];
    const row = VQPartnerInteractActiveTbl.getCfg(
      Math.floor((dataMgr?.eventOf(kinds) ?? 0) / PLACES),
    );
    if (row?.para1 === VQFurnitureType.Bathtub) return "water";
    return eventSigns[row?.type as DogEventEm] ?? "furniture";
  }

  private onReply(command: eCmdType, { value2 }: DogReply): void {
    if (!this.dataMgr?.isSelf) return;
    const changesNeeds =
      command === eCmdType.piSatiety ||
      command === eCmdType.piSatietyFood ||
      command === eCmdType.piHomeActive ||
      (command === eCmdType.piSatietyLv && (value2[1] === 2 || value2[1] === 3));
    if (changesNeeds) this._refreshBubble();
  }

  private onBubbleUpdate(isShown: boolean): void {
    this._showBubble = isShown;
    this._refreshBubble();
  }

  private onBubblePress(pointer: Pointer): void {
    pointer.stopPropagation();
    this.m_bubble.scale = 0.9;
    pointer.follow(this, undefined, () => (this.m_bubble.scale = 1));
  }

  private onPress(pointer: Pointer): void {
    pointer.stopPropagation();
    const letGo = () => {
      this.isCarried = false;
      this.keeper?.dropped();
    };
    liftOut(this, pointer, {
      stays: true,
      lift: () => {
        if (this.isCarried || !this.keeper?.lifted()) return false; // another finger may have him
        return (this.isCarried = true);
      },
      carry: (finger) => this.keeper?.carried(finger),
      drop: letGo,
      putBack: letGo,
      tap: () => this.keeper?.tapped(),
    });
  }
}
UI_VQDog.bind(VQDog);

declare module "../../manager/E" {
  interface Payloads {
    /** Whether he may show what he asks for. */
    [EventName.VQ_DOG_BUBBLE_UPDATE]: [isShown: boolean];
  }
}
