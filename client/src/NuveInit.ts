import { insist, MetaManager, resources, sound } from "../../engine";
import { inTurns } from "../../engine/host/turns";
import { Client2GameMsgInit } from "../message/messageBase";
import { controllers, playerControllers } from "./controllers";
import { GameConfig } from "./GameConfig";
import { DataCenter } from "./manager/DataCenter";
import { LayerManager } from "./manager/LayerManager";
import { ResManager } from "./manager/ResManager";
import { DropMgr } from "./module/fakeWorld/mgr/DropMgr";
import { FakeWorldResMgr } from "./module/fakeWorld/mgr/FakeWorldResMgr";
import { FloatEffect } from "./module/floatText/FloatEffect";
import { loadingSheets, preparingSheets, TABLES_URL, VQItemTbl } from "./tbl";
import { isWholeContainer, sheetsOf } from "./tbl/container";
import { isSmallIPhone } from "./utils/isSmallIPhone";
import { ServerTime } from "./utils/ServerTime";

/** The read of the tables that is under way. */
let reading: Promise<boolean> | undefined;

/** Starts the game's managers. */
export class NuveInit {
  static readonly isIP6 = isSmallIPhone;

  /** The tables and the record classes, which every manager needs. False when either stays away. */
  static async load(): Promise<boolean> {
    const hasRecords = insist(Client2GameMsgInit.init).then(
      () => true,
      () => false,
    );
    return (await Promise.all([NuveInit.loadTables(), hasRecords])).every(Boolean);
  }

  /** In turns, so that the login screen stays alive meanwhile. Two calls share one read. */
  static async loadTables(): Promise<boolean> {
    if (!reading && VQItemTbl.DIC) return true;
    return (reading ??= readTables().finally(() => (reading = undefined)));
  }

  /** Listeners of one message run in this order. */
  static init(): void {
    GameConfig.init();
    FakeWorldResMgr.init();
    void DropMgr.ins;
    ServerTime.init();
    DataCenter.ins.init();
    LayerManager.init();
    ResManager.init();
    void MetaManager.loadSpineMetas("dynamic/spine-metas.json");
    NuveInit.initCtrl();
    FloatEffect.init();
    sound.muted = false;
  }

  static initCtrl(): void {
    for (const start of controllers) start();
  }

  static initPlayerCtrl(): void {
    for (const start of playerControllers) start();
  }
}

async function readTables(): Promise<boolean> {
  await Promise.all([
    resources.fetch({ url: TABLES_URL, type: "text" }),
    inTurns("next", preparingSheets()),
  ]);
  const text = resources.get<string>(TABLES_URL);
  resources.release(TABLES_URL);
  if (text === undefined || !isWholeContainer(text)) return false;
  await inTurns("next", loadingSheets(sheetsOf(text)));
  return true;
}
