import { eCmdType } from "../../../message/commands";
import { DogVisitEm, PartnerDataSource } from "../../../message/enums";
import { signURL, UI_VQDogVisitorsView } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { DateUtil } from "../../utils/DateUitl";
import { FriendMgr } from "../VQFriend/FriendMgr";
import { VQDogNet } from "./VQDogNet";

const deeds: Record<DogVisitEm, [deed: string, sign: string]> = {
  [DogVisitEm.Praised]: ["夸了小黄一句", "like"],
  [DogVisitEm.Stroked]: ["摸了摸小黄", "pets"],
  [DogVisitEm.Fed]: ["喂了小黄", "feed"],
};

/** Who has been to see the own dog, and the way back to each. */
export class VQDogVisitorsView extends FUIBase<UI_VQDogVisitorsView> {
  static override ui = UI_VQDogVisitorsView;
  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_DOG_LIKENUM, this, this.inquire)
      .on(EventName.VQ_DOG_INTERACT_MSG, this, (command) => {
        if (command === eCmdType.partnerInteractRecord) this.redraw();
        // Somebody has fed or stroked him.
        if (command === eCmdType.piSatiety) this.inquire();
      });
    this.redraw();
    this.inquire();
  }

  protected override inquire(): void {
    VQDogNet.partnerInteractRecord();
  }

  protected override redraw(): void {
    const { visitors } = VQDogNet.ins;
    this.ui.m_total.setVars({ count: DC.selfVo.vq_partner.nuveNum });
    this.ui.m_empty.visible = visitors?.length === 0;
    this.ui.m_list.setData(visitors ?? [], ({ username, nickname, type, time }, cell) => {
      const [deed, sign] = deeds[type];
      cell.m_medal.m_icon.icon = signURL(sign);
      cell.m_title.text = `${nickname}${deed}`;
      cell.m_time.text = DateUtil.pastTimeDesc(time);
      cell.m_btn_visit.setClick(() =>
        FriendMgr.ins.sendFriendPartnerData(username, PartnerDataSource.Diary),
      );
    });
  }
}
