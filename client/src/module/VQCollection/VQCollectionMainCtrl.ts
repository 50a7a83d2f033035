/*
 * Ties the pages of the collection room to their views. The main view attaches itself to this
 * controller and announces a change of tab by event, which calls refresh here.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/**
 * The numbers double as tab indexes in the main view, so they must keep the order of its TABS.
 */
export enum CollectionPage {
  Deck = 0,
  Talent = 1,
  Atlas = 2,
  Decompose = 3,
}

/** The cabinet and what belongs to it: talents, atlas, breaking up. */
export class VQCollectionMainCtrl extends PageMainCtrl {
  static get ins(): VQCollectionMainCtrl {
    return single(VQCollectionMainCtrl);
  }

  override uiInfo = UINameConst.VQCollectionMainView;

  constructor() {
    super();
    this.registerCtrl(CollectionPage.Deck, UINameConst.VQCollectionBagView);
    this.registerCtrl(CollectionPage.Talent, UINameConst.VQCollectionTalentView);
    this.registerCtrl(CollectionPage.Atlas, UINameConst.VQCollectionAtlasListView);
    this.registerCtrl(CollectionPage.Decompose, UINameConst.VQCollectionDecomposeView);
    E.ins.on(EventName.VQ_COLLECTION_MAIN_TAB_CHANGE, this, this.refresh);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_COLLECTION_MAIN_TAB_CHANGE]: [tab: CollectionPage];
  }
}
