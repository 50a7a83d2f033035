/*
 * Shows the home of a dog from the record handed over on opening, and lets a guest praise, stroke
 * and feed him. Requests go out through `VQDogNet` or the feeding screen, and nothing changes on
 * the click itself. The answers come back as granted replies or as events, and their handlers
 * first compare the username with that of the present visit, as an answer can come late. They then
 * write into the visit's own record and redraw from it. A timer passes the server time on to the
 * data manager once a second.
 */
import { chance, timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { DogTalkEm } from "../../../message/enums";
import { eCmdType } from "../../../message/commands";
import { UI_VQDogHouseVisitView } from "../../../res/ui/VQDogHouseView";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { offer } from "../../manager/FGUI";
import { VQPartnerInteractSatietyTbl, VQPartnerInteractTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { type DogRecord, whyNoGuest } from "./rules";
import { VQDogDataBase } from "./VQDogDataBase";
import { VQDogHouseCommonView } from "./VQDogHouseCommonView";
import { showFurniture } from "./showFurniture";
import { moodName } from "./moodName";
import { gainsOf, VQDogNet } from "./VQDogNet";
import { DogBar } from "./VQDogTypes";

/** How he gives thanks for a stroke and for praise. */
const THANKS = "idle2";

export interface DogVisit {
  vq_partner: DogRecord;
  /** Where the visit began. */
  type: number;
  /** When the player has fed him last. */
  fedAt: number;
  username: string;
  nickname: string;
  isSelf: boolean;
}

/** Another player's dog at home: he can be praised, stroked and fed. */
export class VQDogHouseVisitView extends VQDogHouseCommonView<UI_VQDogHouseVisitView> {
  static override ui = UI_VQDogHouseVisitView;

  /**
   * Set first in `onEnable`. The handlers read it anew at each call, so after a new opening they
   * compare with the new dog's owner.
   */
  private visit!: DogVisit;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_feed.onClick(this, this.onFeed);
    ui.m_btn_pet.onClick(this, this.onPet);
    // Reason and action are passed as functions because `visit` is still unset here. They look up
    // the username only when they are called.
    offer(
      this,
      ui.m_btn_like,
      () => VQDogNet.whyNoPraise(this.visit.username),
      () => VQDogNet.praise(this.visit.username),
    );
  }

  override onEnable(visit: DogVisit): void {
    this.visit = visit;
    // A look at the own home from outside: nothing is asked of the server for it.
    const dog = new VQDogDataBase(() => this.visit.vq_partner, false, visit.username);
    // Handed on before `openHome`, so that the home opens with the time of the last feeding
    // already known.
    dog.fedAt = visit.fedAt;
    this.openHome(dog);
    E.ins.on(EventName.VQ_DOG_LIKENUM, this, this.onPraised);
    E.ins.on(EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS, this, this.onFed);
    GSMIns.onGranted(eCmdType.partnerLike, this, this.onLiked).onGranted(
      eCmdType.partnerInteract,
      this,
      this.onStroked,
    );
    // What belongs to the master does not show to guests.
    this.ui.m_house.m_c1.selectedIndex = 1;
    this.ui.m_house.m_furniture1.m_diaryBtn.visible = false;
    this.ui.m_name.title = `${visit.nickname}的小黄`;
    // On a visit to the own home these controls are hidden; `onFeed` and `onPet` check `isSelf`
    // once more for themselves.
    const { m_btn_feed, m_btn_pet, m_btn_like, m_house } = this.ui;
    for (const control of [m_btn_feed, m_btn_pet, m_btn_like, m_house.m_dog.m_interactComp])
      control.visible = !visit.isSelf;
    timer.loop(1000, this, this.tick);
    this.redraw();
  }

  protected onFeed(): void {
    if (this.visit.isSelf) return;
    const reason = whyNoGuest(this.visit.vq_partner, ServerTime.serverTime);
    if (reason) FloatEffect.upItems(reason);
    else this.openFeeding();
  }

  /** He answers with one of his lines for guests. */
  protected onPet(): void {
    this.closeInteract();
    if (this.visit.isSelf) return;
    const lines = VQPartnerInteractTbl.getAllCfg().filter(({ type }) => type === DogTalkEm.Guest);
    // The line is picked here but spoken only when the answer names it, in `onStroked`.
    VQDogNet.partnerInteract(this.visit.username, chance.pick(lines).id);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { sNum, moodNum, nuveNum } = this.visit.vq_partner;
    const satiety = VQPartnerInteractSatietyTbl.getCfgBySatiety(sNum)?.satiety_name ?? "";
    ui.m_satiety.setData(DogBar.Satiety, sNum, satiety);
    ui.m_mood.setData(DogBar.Mood, moodNum, moodName(moodNum));
    ui.m_btn_like.title = `点赞${nuveNum}`;
    if (this._dataMgr) showFurniture(ui.m_house, this._dataMgr);
  }

  /**
   * Also runs when somebody praises the own dog while his home is open here, since that event
   * carries the player's own username.
   */
  private onPraised(username: string, total: number): void {
    if (username !== this.visit.username) return;
    this.visit.vq_partner.nuveNum = total;
    this.ui.m_house.m_dog.say(DogTalkEm.Guest);
    this.redraw();
  }

  /**
   * Only the thanks and the gains: the new total comes by way of `onPraised`.
   */
  private onLiked({ value1: [, username, inv] }: Granted<eCmdType.partnerLike>): void {
    if (username === this.visit.username) this.ui.m_house.thank(THANKS, gainsOf(inv));
  }

  /** He may be at another dog's by now. */
  private onStroked({ value1, value2 }: Granted<eCmdType.partnerInteract>): void {
    if (value1[1] !== this.visit.username) return;
    // The two places skipped between the line and the mood are the player's own count and its
    // time, which `VQDogNet` keeps.
    const [, talk, , , mood] = value2;
    this.visit.vq_partner.moodNum = mood;
    this.redraw();
    const line = VQPartnerInteractTbl.getCfg(talk);
    const { m_house: house } = this.ui;
    if (line) house.m_dog.showLine(line);
    house.thank(THANKS, gainsOf(value1[2]));
  }

  private onFed(_inv: unknown, _kind: number, username: string, dog?: DogRecord): void {
    if (username !== this.visit.username || !dog) return;
    // Copied into the record already in use, so that the data manager and `redraw` go on reading
    // the same object.
    Object.assign(this.visit.vq_partner, dog);
    // No time comes with the event, so the present server time stands for it. It is set before
    // `tick`, which may then reckon with it.
    if (this._dataMgr) this._dataMgr.fedAt = ServerTime.serverTime;
    this.tick();
    this.redraw();
  }

  /** Nobody else keeps his health by the clock. */
  private tick(): void {
    this._dataMgr?.tick(ServerTime.serverTime);
  }
}
