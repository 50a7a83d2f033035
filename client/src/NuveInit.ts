import { MetaManager, resources, sound } from "../../engine";
import { Client2GameMsgInit } from "../message/messageBase";
import { controllers, playerControllers } from "./controllers";
import { DataCenter } from "./manager/DataCenter";
import { LayerManager } from "./manager/LayerManager";
import { ResManager } from "./manager/ResManager";
import { DropMgr } from "./module/fakeWorld/mgr/DropMgr";
import { FakeWorldResMgr } from "./module/fakeWorld/mgr/FakeWorldResMgr";
import { FloatEffect } from "./module/floatText/FloatEffect";
import { loadContainer, prepareSheets, TABLES_URL, VQItemTbl } from "./tbl";
import { isSmallIPhone } from "./utils/isSmallIPhone";
import { ServerTime } from "./utils/ServerTime";

/** Starts the game's managers. */
export class NuveInit {
  static readonly isIP6 = isSmallIPhone;

  /** The tables and the record classes, which every manager needs. False when either stays away. */
  static async load(): Promise<boolean> {
    const hasRecords = Client2GameMsgInit.init().then(
      () => true,
      () => false,
    );
    return (await Promise.all([loadTables(), hasRecords])).every(Boolean);
  }

  /** Only fetches: `load` reads them. */
  static async fetchTables(): Promise<void> {
    if (VQItemTbl.DIC) return;
    const arrival = resources.fetch({ url: TABLES_URL, type: "text" });
    prepareSheets();
    await arrival;
  }

  /** Listeners of one message run in this order. */
  static init(): void {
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

async function loadTables(): Promise<boolean> {
  if (VQItemTbl.DIC) return true;
  await NuveInit.fetchTables();
  const text = resources.get<string>(TABLES_URL);
  if (text === undefined) return false;
  resources.release(TABLES_URL);
  return loadContainer(text);
}
