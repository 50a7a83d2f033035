import type { UIComponent, UILoader, UIText } from "../../../../engine";
import { IdentifyAction, PopupType } from "../../../message/enums";
import { eCmdType } from "../../../message/commands";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQArtifactSuitTbl, VQArtifactTbl, VQPropTbl } from "../../tbl";
import type { PropRow } from "../../../res/ui/VQAntique";
import type { VQGetNewArtifactData } from "../Tips/records/gains";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { TipsBase } from "../Tips/TipsBase";
import { regionName, showName } from "../VQAntique/antiqueLook";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { closeAfterFlight } from "../VQFly/closeAfterFlight";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { playGainSound } from "../VQPet/gainSound";
import { FakeWorldMgr } from "../fakeWorld/mgr/FakeWorldMgr";

type Ground = UIComponent & {
  m_artifact: UIComponent;
  m_icon: UILoader;
  m_name: UIText;
  m_origin: UIText;
  m_desc: UIText;
};

/** What the three popups of a new artifact share: the piece with its story, and how it leaves. */
export abstract class NewArtifactView<UI extends Ground> extends TipsBase<
  UI,
  VQGetNewArtifactData
> {
  override closesOnMask = true;
  /** A request to close it does what a tap does: a known piece is collected. */
  protected override closesOnRequest = false;
  /** Of the pooled record, which another popup may take meanwhile. */
  protected id = 0;
  private from: GetNewFrom | null = null;
  /** It is on its way to his shelves: no tap does anything more. */
  protected isTaken = false;

  protected get piece(): OneArtifactData | undefined {
    return DC.selfVo.vq_artifact.artifactArr[this.id];
  }

  override onEnable(record: VQGetNewArtifactData): void {
    super.onEnable(record);
    if (!record) return;
    this.id = record.id;
    this.from = record.from;
    E.ins.on(EventName.TIPS_CLOSE, this, this.onClosePanel);
    if (VQAutoExploreMgr.ins.isOpen) VQAutoExploreMgr.ins.setPause(true, this.ui.name);
    const row = VQArtifactTbl.getCfg(this.id);
    const suit = VQArtifactSuitTbl.getCfg(VQAntiqueMgr.inst.getSuitIdByAntiqueId(this.id));
    const { ui } = this;
    ui.m_icon.url = VQAntiqueMgr.inst.getIcon(this.id);
    showName(ui.m_name, this.id);
    ui.m_origin.text = [regionName(row?.region ?? 0), suit?.name].filter(Boolean).join(" · ");
    ui.m_desc.text = row?.desc ?? "";
    this.playSound(VQAntiqueMgr.getAntiqueOrSuitQuality(this.id)[0]);
    closeByItself(this, this.onClosePanel);
  }

  playSound(grade: number): void {
    playGainSound(grade);
  }

  /** Without the server the window closes all the same: the piece goes on waiting. */
  protected collect(): void {
    if (this.isTaken) return;
    const { piece } = this;
    const isDue = piece && (piece.oldScore > -1 || piece.num > 0);
    const isAsked =
      isDue &&
      ask(
        this,
        eCmdType.artifactIdentify,
        { value: [IdentifyAction.Collect, this.id], onFailed: () => this.closePanel() },
        () => this.onCollected(),
      );
    // A second tap waits for the answer to the first.
    if (!isAsked && !isAsking(this, eCmdType.artifactIdentify)) this.closePanel();
  }

  protected onCollected(): void {
    this.isTaken = true;
    const { m_artifact } = this.ui;
    const middle = m_artifact.localToGlobal(m_artifact.width / 2, m_artifact.height / 2);
    const fly = (land?: () => void) => VQFlyMgr.inst.flyArtifact({ id: this.id }, middle, land);
    closeAfterFlight(this, fly, () => this.closePanel());
  }

  override onDestroy(): void {
    VQAutoExploreMgr.ins.setPause(false, this.ui.name);
    E.ins.event(EventName.VQ_GET_NEW_ARTIFACT_VIEW_CLOSED, [this.id]);
    // More copies of the same piece follow one by one.
    if (this.isTaken && (this.piece?.num ?? 0) > 0) {
      const record = FGUITipsManager.ins.getData(EventName.VQ_GET_NEW_ARTIFACT);
      const isAutoOpen = this.uiData?.isActiveOpen === false;
      Object.assign(record, { id: this.id, from: this.from, isAutoOpen });
      E.ins.event(EventName.START_POPUP, [PopupType.VQGetArtifact, record]);
      record.isAutoOpen = false; // the queue has its own copy
    }
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    if (this.from === GetNewFrom.VQDrop) FakeWorldMgr.ins.resume();
  }
}

/** What a piece gives, without any comparison. */
export function showGifts(cells: PropRow, [key, value]: readonly [string, number]): void {
  cells.m_title.text = VQPropTbl.getName(key);
  cells.m_value.text = `+${VQPropTbl.convertPropValueToText(key, value)}`;
  cells.m_arrow.selectedIndex = 0;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GET_NEW_ARTIFACT_VIEW_CLOSED]: [id: number];
  }
}
