/*
 * Fills a panel from one row of VQItemShowTbl and closes it when its countdown ends. A row with a
 * skeleton loads it and plays its actions one by one, each STOPPED event starting the next; other
 * rows show a still picture. The countdown and the skeleton run independently, so the view may
 * close in the middle of an action. Destruction ends the popup for the queue and runs the static
 * callback.
 */
import {
  type Callback,
  runCallback,
  type Skeleton,
  SkeletonEvent,
  timer,
} from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import { UI_VQGetNewFuncView } from "../../../res/ui/VQGetNewFunc";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { dropIconUrl, VQItemShowTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import { readingMs } from "../popup/attention";

/** The side of a picture whose `itemShowScale` is 1. */
const PICTURE = 240;

/** A find of the exploration, shown alone: its picture, or its skeleton going through its actions. */
export class VQGetNewFuncView extends FUIBase<UI_VQGetNewFuncView> {
  static override ui = UI_VQGetNewFuncView;
  /** Runs once, at the next close. */
  static cb: Callback | null = null;

  /** Seconds until it closes by itself. */
  private _time = 0;
  /**
   * Actions still to be played; playPlayAction takes them from the front.
   */
  private _spineAnis: string[] = [];
  private skeleton: Skeleton | undefined = undefined;

  override onEnable(id: number): void {
    const row = VQItemShowTbl.getCfg(id);
    if (!row) {
      console.error(`VQItemShow has no row ${id}`);
      return this.close();
    }
    const { m_picture, m_light, m_name, m_desc } = this.ui;
    m_name.text = row.itemShowName;
    m_desc.text = row.itemShowDes;
    ItemMgr.setLabColorByCfgId(m_name, row.itemId);
    m_light.quality = shownGrade(ItemMgr.getQuality(row.itemId));
    if (row.itemShowSpine) {
      this._spineAnis = [row.itemSpineActionOrder ?? ""].flat().map(String);
      void this.loadSpine(VQResUrlEm.skillBaseUrl + row.itemShowSpine, row.itemSpineScale ?? 1);
    } else {
      const side = PICTURE * row.itemShowScale;
      m_picture.set({ icon: dropIconUrl(row.itemShowPic), width: side, height: side });
    }
    SoundUtils.ins.playFor(this.ui, SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND);
    // Zero or less leaves the view open until something else closes it.
    if (row.timeOverClose <= 0) return;
    const reading = readingMs(row.itemShowName + row.itemShowDes);
    // Long texts get more time: 3 seconds in the row and 4200 ms of reading give 5.
    this._time = Math.max(row.timeOverClose, Math.ceil(reading / 1000));
    this.showTime();
    timer.loop(1000, this, this.onSecond);
  }

  override onDestroy(): void {
    SoundUtils.ins.stopSoundById(SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND);
    // Taken first: the next popup starts inside the event, and may set its own.
    const { cb } = VQGetNewFuncView;
    VQGetNewFuncView.cb = null;
    E.ins.event(EventName.VQ_GET_NEW_ITEM_SHOW_VIEW_CLOSED);
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    runCallback(cb);
  }

  async loadSpine(path: string, scale: number): Promise<void> {
    const templet = await ResManager.loadSpine(path);
    // The view may have been closed while the skeleton was loading.
    if (this.destroyed || !templet) return;
    const holder = this.ui.m_icon;
    holder.removeChildren(true);
    this.skeleton = holder.addChild(templet.buildArmature());
    this.skeleton.setScale(scale).setXY(holder.width / 2, holder.height);
    // Listens before the first action is played, so that its end starts the second.
    this.skeleton.on(SkeletonEvent.STOPPED, this, this.playPlayAction);
    this.playPlayAction();
  }

  private playPlayAction(): void {
    const action = this._spineAnis.shift();
    if (action === undefined) return;
    const isKnown = this.skeleton?.templet?.animationNames.includes(`${action}_a`);
    // Played without looping, since a loop would not stop and the next action would wait for ever.
    this.skeleton?.play(isKnown ? `${action}_a` : 0, false);
  }

  private onSecond(): void {
    // From 3 the ticks show 2 and 1, and the third one closes the view.
    if (--this._time > 0) this.showTime();
    else this.close();
  }

  private showTime(): void {
    this.ui.m_hint.text = `点击空白处关闭（${this._time}）`;
  }
}
