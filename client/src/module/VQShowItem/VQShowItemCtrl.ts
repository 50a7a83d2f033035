import { timer, uiRoot } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { ItemGS2C } from "../../../message/game/ItemGS2C";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { isSceneInFront } from "../fakeWorld/isSceneSeen";
import { PopupCtrl } from "../popup/PopupCtrl";
import { clearPlace } from "../VQFloatPromptItem/clearPlace";
import { isCelebration, VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { VQShowItem } from "./VQShowItem";

/** Over both layers of windows, and below the lines that tell of the same gain. */
const PLACE = { centerX: 0, sortingOrder: 2 };
/** Its middle, from that of the screen. */
const SHIFT = -130;
/** From its middle to the upper edge of its picture and to the lower one of its name. */
const [ABOVE, BELOW] = [140, 240];
const SIZE = { width: 400, height: ABOVE + BELOW };
/** Between the currencies and a page's last row of buttons. */
const [HEAD, FOOT] = [148, 300];

/** By then the window has opened that tells of the same deed. */
const LOOK_MS = 150;
/** So long after a celebration the next one may still come up. */
const CALM_LOOKS = 4;

const RIVAL = UINameConst.VQTreasureBattleView.uiName;

interface Find {
  id: number;
  /** It flares up ahead of the list of gains that it belongs to. */
  isOfList: boolean;
}

/**
 * Lets special finds flare up one after another. They take no taps and hold nothing up, and wait until what
 * is celebrated, pops up or is offered has been read.
 */
export class VQShowItemCtrl {
  static get ins(): VQShowItemCtrl {
    return single(VQShowItemCtrl);
  }

  private readonly finds: Find[] = [];
  /** Shows the first of them. */
  private showcase: VQShowItem | undefined;
  private looksLeft = 0;

  constructor() {
    E.ins.on(EventName.VQ_SHOW_ITEM, this, this.onShowItem);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
  }

  /** One shows, or waits for its turn. */
  get isBusy(): boolean {
    return this.finds.length > 0;
  }

  private onShowItem({ id }: Pick<ItemGS2C, "id">, isOfList = false): void {
    // A list waits for its own finds, and the others for the list.
    const told = this.finds.findIndex((find) => find.id === id);
    const isShown = told === 0 && this.showcase !== undefined;
    if (told >= 0 && (isShown || !isOfList)) return;
    if (told >= 0) this.finds.splice(told, 1);
    const place = !isOfList ? this.finds.length : this.showcase ? 1 : 0;
    this.finds.splice(place, 0, { id, isOfList });
    if (place > 0) return;
    timer.clear(this, this.showFirst);
    if (isOfList) this.showFirst();
    else this.wait();
  }

  private onPanel(opens: boolean, uiName: string): void {
    if (!opens || !this.showcase || this.finds[0].isOfList) return;
    if (!isCelebration(uiName) && !PopupCtrl.ins.isShowing && uiName !== RIVAL) return;
    this.putAway();
    this.wait();
  }

  private putAway(): void {
    this.showcase?.dispose();
    this.showcase = undefined;
    VQFloatPromptCtrl.ins.showFind(undefined);
  }

  private wait(): void {
    timer.once(LOOK_MS, this, this.showFirst);
  }

  private showFirst(): void {
    const [{ id, isOfList }] = this.finds;
    const offer = FGUIManager.ins.getActivePanel(UINameConst.VQTipsNewEquipView.uiName);
    const isOffered = offer?.ui.m_c1.selectedPage === "running";
    const rival = FGUIManager.ins.getActivePanel(RIVAL);
    const isChallenged = !!rival && !FGUIManager.ins.isBelowHisOwn(rival.ui);
    const isCelebrating = PopupCtrl.ins.isShowing || VQFloatPromptCtrl.ins.isCelebrating;
    const isOverlaid = isCelebrating || isOffered || isChallenged;
    if (isOverlaid) this.looksLeft = CALM_LOOKS;
    if (!isOfList && --this.looksLeft > 0) return this.wait();
    const showcase = (this.showcase = VQShowItem.createInstance());
    const middle = middleOfFind();
    uiRoot.addChild(showcase.set({ ...PLACE, centerY: middle - uiRoot.height / 2 }));
    VQFloatPromptCtrl.ins.showFind([middle - ABOVE, middle + BELOW]);
    showcase.refresh(id);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND);
    showcase.m_t0.play(() => {
      this.putAway();
      this.finds.shift();
      if (this.finds.length > 0) this.showFirst();
    });
  }
}

/** Over the hero who has found it; in a window, off what he taps next. */
function middleOfFind(): number {
  const middle = uiRoot.height / 2 + SHIFT;
  if (isSceneInFront()) return middle;
  return clearPlace(middle - ABOVE, SIZE, [HEAD, uiRoot.height - FOOT]) + ABOVE;
}
