/*
 * Hangs a bar in the PopInfo layer for one world object, one kind for heroes and another for
 * everything else, and keeps it in step with the object's messages. Each message handler writes
 * its own part of the bar, and place then decides whether the bar is seen and where it stands. The
 * bar is no child of the object, so place runs on every update as well as on changes of position
 * and visibility. Several handlers share the selected page of m_c1, which place reads back.
 */
import { zvCfg } from "../../../../../cfg/zvCfg";
import { HPMonsterExplore, HPPlayer } from "../../../../../res/ui/VQBattleBar";
import { releaseOwner } from "../../../../../../engine";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { VQHeadTitleTbl } from "../../../../tbl";
import { VQResUrlEm } from "../../../../VQDefines";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { FakeWorldLayerTypeEm, WorldObjectTypeEm } from "../../FakeWorldDefines";
import { world } from "../../scope";
import { BaseComp } from "../BaseComp";
import type { HpBarData } from "../WorldObjectData";

const FULL = 100;
const GLIDE_SECONDS = 0.3;
/** Of a beaten monster's bar, which would outlast him. */
const FADE_SECONDS = 0.6;

/** Pages of both bars; a monster's has the first two. */
enum Page {
  /**
   * The values are written straight into selectedIndex, so their order has to match the pages of
   * the bar: Steps is 2, NoSteps is 3.
   */
  Bar,
  NoBar,
  Steps,
  NoSteps,
}

/** What stands over a head: a hero's name, title and fortune, and in a fight anybody's life. */
export class HpBarComp extends BaseComp<HpBarData> {
  /** One of the two, from when the object is first shown. */
  private heroBar: HPPlayer | undefined = undefined;
  private monsterBar: HPMonsterExplore | undefined = undefined;
  /**
   * The name last shown, so that the icon is set only when the name changes.
   */
  private lastXianren = "";

  private get bar(): HPPlayer | HPMonsterExplore | undefined {
    return this.heroBar ?? this.monsterBar;
  }

  override afterInit(): void {
    const { owner } = this;
    const layer = world().getLayer(FakeWorldLayerTypeEm.PopInfo);
    if (owner.data.skin?.type === WorldObjectTypeEm.Hero) {
      this.heroBar = layer.addChild(HPPlayer.create());
      this.heroBar.m_xianren.setClick(() => this.onXianrenClick());
      E.ins
        .on(EventName.VQ_NICKNAME_OR_HEADICON_CHANGED, this, this.onOwnRecordChanged)
        .on(EventName.VQ_TITLE_DATA_CHANGED, this, this.onOwnRecordChanged)
        .on(EventName.TITLE_DATA_CHANGED, this, this.onOwnRecordChanged);
      this.showTitle();
    } else this.monsterBar = layer.addChild(HPMonsterExplore.create());

    this.listen("hpBarVis", this.setHpBarVis);
    this.listen("hpCur", this.setHpPctParam);
    this.listen("hpTotal", this.setHpPctParam);
    this.listen("richCount", this.setRichCount);
    this.listen("xianren", this.setXianren);
    this.listen("xianrenDesc", this.showXianrenDesc);
    this.listen("titleShow", this.place);
    this.listen("visible", this.place);
    this.listen("pos", this.place);
    // What was written before it was shown.
    this.setHpBarVis();
    // The handler takes hpCur and hpTotal from the messages and not from its arguments, so it can
    // be called by hand here.
    this.setHpPctParam();
    this.setXianren();
    this.showXianrenDesc();
  }

  /** The skin's true height comes with its skeleton. */
  override update(dt: number): void {
    this.place();
    if (this.monsterBar && this.owner.data.skin?.playOnceAutoDestroy)
      this.monsterBar.alpha = Math.max(0, this.monsterBar.alpha - dt / FADE_SECONDS);
  }

  setHpBarVis(): void {
    if (this.heroBar) {
      this.heroBar.m_c1.selectedIndex = this.owner.messages.hpBarVis ? Page.Bar : Page.NoBar;
      this.heroBar.m_title.text = this.data.name ?? "";
    }
    this.place();
  }

  /**
   * Waits until both numbers are there, and a total of 0 is passed over, which avoids a division
   * by it. Both are floored first: 49.9 of 150.2 becomes 49 / 150, so 32 percent.
   */
  setHpPctParam(): void {
    const { hpCur, hpTotal } = this.owner.messages;
    const gauge = this.bar?.m_hpBar;
    if (!gauge || hpCur === undefined || !hpTotal) return;
    const percent = Math.floor((Math.floor(hpCur) / Math.floor(hpTotal)) * FULL);
    gauge.max = FULL;
    if (gauge.value !== percent) gauge.tweenValue(percent, GLIDE_SECONDS);
    // The gauge's value glides, but this part jumps at once. It is held between 0 and 1, so life
    // above the total does not stretch it.
    gauge.m_bar_c.scaleX = Math.min(1, Math.max(0, percent / FULL));
  }

  /**
   * The count takes the place of the name in m_title. At 0 or below the page becomes NoSteps, and
   * place then hides the whole bar.
   */
  setRichCount(count: number): void {
    if (!this.heroBar) return;
    this.heroBar.m_c1.selectedIndex = count > 0 ? Page.Steps : Page.NoSteps;
    this.heroBar.m_title.text = String(count);
    this.heroBar.m_headTitle.visible = false;
    this.place();
  }

  /** An empty name ends the fortune. */
  setXianren(): void {
    const name = this.owner.messages.xianren ?? "";
    if (!this.heroBar || name === this.lastXianren) return;
    this.lastXianren = name;
    this.heroBar.m_xianren.visible = name !== "";
    this.heroBar.m_xianren.icon = name && `${VQResUrlEm.immortalModeIconUrl}${name}.png`;
  }

  override clear(): void {
    this.bar?.dispose();
    releaseOwner(this);
  }

  /**
   * A hero's bar goes by titleShow and the page, and hpBarVis merely changes its page; a monster's
   * bar goes by hpBarVis alone and is hidden until that is set.
   */
  private place(): void {
    const { bar, heroBar, owner } = this;
    if (!bar) return;
    const { hpBarVis = false, titleShow = true } = owner.messages;
    const isWanted = heroBar ? titleShow && heroBar.m_c1.selectedIndex !== Page.NoSteps : hpBarVis;
    bar.visible = owner.visible && isWanted;
    const height = owner.data.skin?.height ?? 0;
    // The height is scaled with the figure: at scale 0.5 a skin 200 high lifts the bar by 100,
    // less half the offset. The absolute value keeps a negative scale from turning the lift round.
    bar.setXY(owner.x, owner.y + (zvCfg.hpBarOffset - height) * Math.abs(owner.scale));
  }

  private showTitle(): void {
    if (!this.heroBar) return;
    const { titleId = 0 } = this.data;
    this.heroBar.m_headTitle.visible = titleId > 0;
    VQHeadTitleTbl.setTitle(this.heroBar.m_headTitle, titleId);
  }

  private showXianrenDesc(): void {
    if (!this.heroBar) return;
    const text = this.owner.messages.xianrenDesc ?? "";
    this.heroBar.m_xianrenDesc.set({ text, visible: text !== "" });
  }

  private onXianrenClick(): void {
    const text = this.owner.messages.xianrenDesc;
    if (text) FloatEffect.upItems(text);
  }

  private onOwnRecordChanged(): void {
    // Each hero's bar hears these events, but the record belongs to the player's own hero alone.
    if (this.owner !== this.getHeroObject()) return;
    this.data.name = DC.selfVo.nickname;
    this.data.titleId = DC.selfVo.curTitle;
    this.showTitle();
    // Once a count has been written, setHpBarVis would put the name and another page over it.
    if (this.owner.messages.richCount === undefined) this.setHpBarVis();
  }
}
