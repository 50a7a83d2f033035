import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import type { Json } from "../../../message/json";
import type { cTomb } from "../../../message/vq/playModeData";
import { game } from "../../game";
import { ask, isAsking } from "../ask";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager, UINameConst } from "../FGUI";
import { Chapters } from "./Chapters";
import { DC, GSMIns } from "./DC";

interface TombReply {
  value1: [error: string, run: Json<cTomb> | "", ...unknown[]];
  value2: [result: number, maxLayer: number, ...unknown[]];
}

/** The ancient tomb. Its state is fetched when it is first wanted. */
export abstract class AncientTomb extends Chapters {
  /** Whether the tomb opens when its data has come. */
  static get isOpenTombView(): boolean {
    return DC.tombRequest.opensView;
  }
  static set isOpenTombView(opensView: boolean) {
    DC.tombRequest.opensView = opensView;
  }

  static get isReqTombData(): boolean {
    return isAsking(DC.tombRequest, eCmdType.getTombData);
  }

  static reqTombData(isOpenTombView = false): void {
    const request = DC.tombRequest;
    if (DC.tombMaxLayer === undefined) {
      request.opensView = isOpenTombView;
      const onFailed = () => (request.opensView = false);
      ask(request, eCmdType.getTombData, { onFailed }, () => {
        const { opensView } = request;
        request.opensView = false;
        AncientTomb.reqTombData(opensView);
      });
    } else if (isOpenTombView) {
      const isInside = DC.tombData && DC.tombData.curLayer > 0 && !DC.tombData.isOver;
      const { VQAncientTombSceneView: scene, VQAncientTombView: layers } = UINameConst;
      if (isInside) FGUIManager.ins.createOrOpenPanel2(scene);
      else FGUIManager.ins.createOrOpenPanel2(layers);
    }
  }

  tombData: cTomb | undefined;
  /** The deepest layer cleared; unknown until the first reply. */
  tombMaxLayer: number | undefined;
  readonly tombRequest = { opensView: false };

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.getTombData, this, this.onGetTombData);
    GSMIns.onGranted(eCmdType.enterTomb, this, this.onEnterTombData);
    GSMIns.onGranted(eCmdType.tombEvent, this, this.onTombStep);
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, this, this.renewTombData);
  }

  /** Puts `hps` from the order of the fight into that of the formation's slots. */
  tombHpChange(): void {
    const run = this.tombData;
    const positions = game.PetMgr?.UI_PET_POSITION_MAP_FIGHT_POSITION;
    if (!run?.hps || !positions) return;
    const bySlot: number[] = [];
    for (const [slot, position] of positions) {
      const hp = run.hps[position - 1];
      if (typeof hp === "number") bySlot[slot - 1] = hp;
    }
    run.hps = bySlot;
  }

  onEnterTombData({ value2: [, maxLayer], value1: [, run] }: TombReply): void {
    this.tombMaxLayer = maxLayer;
    if (!run) return;
    this.tombData = fromJson(run);
    this.tombHpChange();
  }

  onGetTombData(reply: TombReply): void {
    this.onEnterTombData(reply);
  }

  /** What lies on the way floats by; the great chest ends the run, and is shown. */
  private onTombStep(reply: Granted<eCmdType.tombEvent>): void {
    this.onEnterTombData(reply);
    const gain = fromJson(reply.value1[2]);
    if (!gain) return;
    if (this.tombData?.isOver) return this.onInventoryData(gain, undefined, false);
    this.addInventoryToC(gain);
    this.floatInv2(gain);
  }

  /** The reply to a paid entry may have been lost with the connection. */
  private renewTombData(): void {
    if (this.tombMaxLayer !== undefined) GSMIns.send(eCmdType.getTombData);
  }
}
