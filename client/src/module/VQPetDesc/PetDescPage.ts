import type { UIComponent } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { SHEET_HEIGHT } from "../../../res/ui/VQPetDesc";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { PET_CHANGES } from "../VQPet/petChanges";

export type PetPageArgs = [pet: DeputyGS2C, pets?: readonly DeputyGS2C[]];

/** A page of a pet's detail window. It is drawn anew when the pets change and when an arrow brings another. */
export abstract class PetDescPage<UI extends UIComponent = UIComponent> extends FUIBase<UI> {
  /** The window puts its tabs on top of a sheet of this height. */
  sheetHeight = SHEET_HEIGHT;
  /** The window shows the figure with its name and entrances. */
  showsStage = true;
  /** The arrows step among the lineup only, and a pet of the bag has none. */
  staysInLineup = false;

  protected override readonly follows = PET_CHANGES;

  protected petId = 0;
  /** Those that the arrows step through. */
  protected pets: readonly DeputyGS2C[] = [];

  /** The data centre's own record; none once the pet is gone. */
  get pet(): DeputyGS2C | undefined {
    return DC.getDeputyById(this.petId);
  }

  abstract refresh(): void;

  protected override redraw(): void {
    this.refresh();
  }

  /** Tells the window, after a change of `sheetHeight` or `showsStage`. */
  arrange(): void {
    if (this.pageCtrl) E.ins.event(EventName.PET_DESC_PAGE_ARRANGED, [this]);
  }

  /** Without arguments it is about the first pet of the lineup. */
  override onEnable(args?: PetPageArgs): void {
    this.petId = args?.[0].id ?? DC.selfVo.deputyData.deputyPosArr.at(0)?.deputy.id ?? 0;
    this.pets = args?.[1] ?? [];
    E.ins.on(EventName.PET_DESC_ARROW_CLICK, this, this.onStep);
    this.refresh();
    this.arrange();
  }

  /** An arrow has brought another pet. */
  protected onStep(petId: number): void {
    this.petId = petId;
    this.cancelRedraw();
    this.redraw();
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.PET_DESC_PAGE_ARRANGED]: [page: PetDescPage];
  }
}
