import { Rectangle } from "../../../../../../engine";
import { UI_VQCSTeamCMatchPage } from "../../../../../res/ui/VQTeamChallenge";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, offer } from "../../../../manager/FGUI";
import "../comps/VQCSTeamCMatchupTree";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { FINALS, SECOND_STAGE } from "../../rules/season";
import { getHighStage, locationAreaIdx, type VQCSTeamCMatchTree } from "../../VQCSTeamCUtils";
import { everySecond, showStage } from "./stageLine";

const AREAS = [SECOND_STAGE, FINALS, 1];
/** What has to happen before the teams of a stage are known. */
const COMES_AFTER = ["报名结束就抽签", "初赛打完，赢的队伍就排上来", "复赛打完，四强就排上来"];

/** What he looks at, and how far he has scrolled there; without that it is his own team. */
export interface BracketPlace {
  stage: number;
  areas: number[];
  scrolled?: { x: number; y: number };
}

/** The bracket, area by area. It opens where the player's own team fights. */
export class VQCSTeamCMatchPage extends FUIBase<UI_VQCSTeamCMatchPage> {
  static override ui = UI_VQCSTeamCMatchPage;

  protected override readonly follows = [
    EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE,
    EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED,
    EventName.SERVER_TIME_UPDATE,
  ];

  /** The furthest stage; a new one is shown at once, as is the draw. */
  private reached: number | undefined = undefined;
  private areas = [0, 0, 0];

  get place(): BracketPlace {
    const { m_stage, m_panel } = this.ui;
    const { posX: x, posY: y } = m_panel.scrollPane;
    return { stage: m_stage.selectedIndex, areas: this.areas, scrolled: { x, y } };
  }

  private get tree(): VQCSTeamCMatchTree | undefined {
    return VQCSTeamCCtrl.getMySvrData()?.matchTree;
  }

  private get isDrawn(): boolean {
    return (this.tree?.ranks[0] ?? 0) > 0;
  }

  private get furthest(): number {
    return this.isDrawn ? getHighStage(VQCSTeamCCtrl.data.mySvr) : -1;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_stage.onChanged(this, this.redraw);
    ui.m_btn_prev.onClick(this, () => this.turn(-1));
    ui.m_btn_next.onClick(this, () => this.turn(1));
    const whyNoTeam = () => (this.ownArea < 0 ? "这一轮里没有你的队伍" : undefined);
    offer(this, ui.m_btn_own, whyNoTeam, this.showOwn);
  }

  /** Back from another tab he finds it as he left it, until the next stage has come. */
  override onEnable(place?: BracketPlace): void {
    E.ins.on(EventName.VQ_CSTEAMC_TEAM_INFO_CHANGED, this, this.draw);
    const { m_stage, m_panel } = this.ui;
    const reached = this.furthest;
    const left = reached === this.reached ? this.place : this.ownPlace(Math.max(reached, 0));
    const { stage, areas, scrolled } = place ?? left;
    this.reached = reached;
    this.areas = areas;
    m_stage.selectedIndex = stage;
    this.redraw();
    if (scrolled) m_panel.scrollPane.scrollTo(() => scrolled);
    else this.scrollToOwn();
    everySecond(this, this.updateTime);
  }

  readonly updateTime = (): void => showStage(this.ui);

  /** Also asks for the teams of the area that are not known yet. */
  protected override redraw(): void {
    if (this.furthest !== this.reached) return this.enable();
    const { ui, tree, isDrawn } = this;
    const stage = ui.m_stage.selectedIndex;
    ui.m_empty.visible = !isDrawn || !this.hasReached(stage);
    ui.m_empty.m_hint.text = COMES_AFTER[isDrawn ? stage : 0];
    ui.m_btn_prev.visible = ui.m_btn_next.visible = AREAS[stage] > 1;
    ui.m_txt_area.text =
      AREAS[stage] > 1 ? `第${this.areas[stage] + 1}/${AREAS[stage]}赛区` : "四强";
    this.draw();
    if (tree && isDrawn) VQCSTeamCCtrl.rQueryTeam(this.teamsInView(tree));
  }

  private draw(): void {
    const stage = this.ui.m_stage.selectedIndex;
    const { tree } = this;
    if (tree) this.ui.m_panel.m_content.setData(stage, this.areas[stage], tree);
  }

  private hasReached(stage: number): boolean {
    const reached = this.tree?.ranks[1] ?? 0;
    return stage === 0 || reached <= AREAS[stage - 1];
  }

  private teamsInView({ nodes, ranks }: VQCSTeamCMatchTree): string[] {
    const stage = this.ui.m_stage.selectedIndex;
    const level = [ranks[0], SECOND_STAGE, FINALS][stage];
    const size = level / AREAS[stage];
    const from = this.areas[stage] * size;
    return Array.from(
      { length: size },
      (_, at) => nodes[`${level}_${from + at}`]?.teamGUID ?? "",
    ).filter(Boolean);
  }

  private turn(step: number): void {
    const stage = this.ui.m_stage.selectedIndex;
    this.areas[stage] = (this.areas[stage] + step + AREAS[stage]) % AREAS[stage];
    this.redraw();
  }

  private ownPlace(stage: number): BracketPlace {
    const { myTeamGUID } = VQCSTeamCCtrl.data;
    const { tree } = this;
    const areaOf = (at: number) =>
      myTeamGUID && tree ? Math.max(locationAreaIdx(myTeamGUID, at, tree), 0) : 0;
    return { stage, areas: AREAS.map((_, at) => areaOf(at)) };
  }

  /** With its neighbours: against one of them it fights. */
  private scrollToOwn(): void {
    const { scrollPane, m_content } = this.ui.m_panel;
    const card = m_content.ownCard;
    if (!card) return scrollPane.scrollTo(() => ({ x: 0, y: 0 }));
    const { x, y, width, height } = card;
    scrollPane.scrollToView(new Rectangle(x, y - 2 * height, width, 5 * height));
  }

  /** Of the stage that is shown; -1 where his team is not in it. */
  private get ownArea(): number {
    const { myTeamGUID } = VQCSTeamCCtrl.data;
    const { tree } = this;
    return myTeamGUID && tree
      ? locationAreaIdx(myTeamGUID, this.ui.m_stage.selectedIndex, tree)
      : -1;
  }

  private showOwn(): void {
    this.areas[this.ui.m_stage.selectedIndex] = this.ownArea;
    this.redraw();
    this.scrollToOwn();
  }
}
