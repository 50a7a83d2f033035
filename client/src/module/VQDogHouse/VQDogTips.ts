import { clamp, type PointLike, type UIComponent } from "../../../../engine";
import {
  signURL,
  type UI_VQDogDiaryTipView,
  UI_VQDogDiaryTipView as DiaryTip,
  UI_VQDogFeedTipView,
  UI_VQDogFriendshipTipView,
} from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  VQAdventureTbl,
  type VQPartnerInteractDiaryTbl,
  VQPartnerInteractIntimacyTbl,
  VQPartnerInteractMoodTbl,
  VQPartnerInteractSatietyTbl,
  VQPropTbl,
} from "../../tbl";
import { VQAdventureFuncs } from "../VQAdventure/VQAdventureFuncs";
import { type DogRecord, dogSettings } from "./rules";
import { VQDogHouseCtrl } from "./VQDogHouseCtrl";
import { DogBar } from "./VQDogTypes";

const EDGE = 30;
const GAP = 20;
/** From the middle of the heart, and from the top of a progress, to the lower edge of the bar. */
const HALF_BAR = 48;

/** So far below a point of the stage, and wholly on the screen. */
function placeTip(ui: UIComponent & { m_tip: UIComponent }, point: PointLike, gap: number): void {
  const { m_tip: tip } = ui;
  const { x, y } = ui.globalToLocal(point.x, point.y);
  tip.setXY(
    clamp(x - tip.width / 2, EDGE, ui.width - tip.width - EDGE),
    clamp(y + gap, EDGE, ui.height - tip.height - EDGE),
  );
}

/** What satiety or mood brings, band by band. `from` is 1 when the feeding screen asks, which may be about a friend's dog. */
export class VQDogFeedTipView extends FUIBase<UI_VQDogFeedTipView> {
  static override ui = UI_VQDogFeedTipView;
  override beginsAnew = true;
  protected override readonly follows = [
    EventName.VQ_DOG_INTERACT_INIT,
    EventName.VQ_DOG_INTERACT_MSG,
  ];
  override closesOnMask = true;

  override onEnable([kind, point, from, dog = DC.selfVo.vq_partner]: [
    kind: DogBar,
    point: PointLike,
    from: number,
    dog?: DogRecord,
  ]): void {
    const { ui } = this;
    const { sNum, moodNum } = dog;
    const isMood = kind === DogBar.Mood;
    ui.m_icon.m_icon.icon = signURL(isMood ? "smile" : "feed");
    ui.m_title.text = isMood ? `心情 ${moodNum}` : `饱食 ${sNum}`;
    if (isMood) {
      const now = VQPartnerInteractMoodTbl.getCfgByMood(moodNum);
      ui.m_desc.text = now?.mood_desc ?? "";
      ui.m_list.setData(VQPartnerInteractMoodTbl.getAllCfg(), (row, cell, at) =>
        fillLine(
          cell,
          at,
          row === now,
          `${row.mood_name} ${row.mood_interval.join("-")}`,
          `亲密进度${row.degree_of_intimacy / 100}%`,
        ),
      );
      ui.m_note.text = "喂食、抚摸、陪他玩，心情都会变好";
    } else {
      const now = VQPartnerInteractSatietyTbl.getCfgBySatiety(sNum);
      const [seconds, points] = dogSettings().satiety_time;
      ui.m_desc.text = now?.satiety_desc ?? "";
      ui.m_list.setData(VQPartnerInteractSatietyTbl.getAllCfg(), (row, cell, at) => {
        const [least, most] = row.satiety_interval;
        const range = least === most ? `${least}` : `${least}-${most}`;
        const change = `心情每小时${row.up_mood > 0 ? "+" : ""}${row.up_mood}`;
        fillLine(cell, at, row === now, `${row.satiety_name} ${range}`, change);
      });
      ui.m_note.text = `每${Math.floor(seconds / 60)}分钟下降${points}点，饿久了会生病`;
    }
    placeTip(ui, point, from === 1 ? HALF_BAR + GAP : GAP);
  }
}

type BandLine = UI_VQDogFeedTipView["m_list"]["cells"][number];

function fillLine(
  { m_line: line }: BandLine,
  at: number,
  isNow: boolean,
  title: string,
  value: string,
) {
  line.m_title.text = isNow ? `▶ ${title}` : title;
  line.m_value.text = value;
  line.m_bg.state = at % 2 === 0 ? "selected" : "normal";
}

export class VQDogFriendshipTipView extends FUIBase<UI_VQDogFriendshipTipView> {
  static override ui = UI_VQDogFriendshipTipView;
  override beginsAnew = true;
  override closesOnMask = true;

  override onEnable([point, dog = DC.selfVo.vq_partner]: [
    point: PointLike,
    dog?: DogRecord,
  ]): void {
    const { ui } = this;
    const { iLv } = dog;
    const [now, next] = [iLv, iLv + 1].map((level) => VQPartnerInteractIntimacyTbl.getCfg(level));
    const gains = (row: typeof now) =>
      VQPropTbl.getDesc(row?.level_attribute ?? [], " ") || "还没有";
    ui.m_title.text = `亲密${iLv}级`;
    ui.m_now.text = `现在：${gains(now)}`;
    ui.m_next.text = next ? `下级：${gains(next)}` : "已经是最亲的了";
    ui.m_words.visible = ui.m_rewards.visible = Boolean(next?.reward);
    ui.m_rewards.show(next?.reward ?? []);
    placeTip(ui, point, HALF_BAR + GAP);
  }
}

/** A page of the diary; its adventure is played from here, and pays when it has been. */
export class VQDogDiaryTipView extends FUIBase<UI_VQDogDiaryTipView> {
  static override ui = DiaryTip;
  override beginsAnew = true;

  private index = 0;
  private row!: VQPartnerInteractDiaryTbl;

  override onAwake(): void {
    this.ui.m_btn_go.onClick(this, this.onGo);
  }

  override onEnable([index, row]: [index: number, row: VQPartnerInteractDiaryTbl]): void {
    const { ui } = this;
    const { diaryArr } = DC.selfVo.vq_partner;
    this.index = index;
    this.row = row;
    const isWaiting = diaryArr[index] === row.id;
    ui.m_picture.icon = `dynamic/vqdog/diary/${row.diary_picture}.png`;
    ui.m_title.text = row.name;
    ui.m_desc.text = row.desc;
    ui.m_game.text = VQAdventureTbl.getCfg(row.game?.[0]?.[0] ?? 0)?.desc ?? "";
    ui.m_rewards.show(row.reward, { claimed: !isWaiting });
    ui.m_left.text = isWaiting && diaryArr.length > 1 ? `后面还有${diaryArr.length - 1}页` : "";
    ui.m_state.selectedIndex = Number(!isWaiting);
  }

  private onGo(): void {
    const [adventure] = this.row.game?.[0] ?? [];
    VQDogHouseCtrl.ins.dataMgr.diaryRecord = [this.row.id, this.index];
    this.close();
    if (adventure !== undefined) VQAdventureFuncs.play(adventure);
  }
}
