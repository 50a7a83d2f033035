import {
  clamp,
  holdToRepeat,
  type Owner,
  TextEvent,
  type UI,
  type UIInput,
} from "../../../../engine";
import type { priceStepper } from "../../../res/ui/VQAuctionCompany";
import type { groupStepper } from "../../../res/ui/VQAuctionCompany/exchange";
import { ItemMgr } from "../item/ItemMgr";

/** What is typed counts at once, so that a total is seen before a button is tapped. An emptied field is no number. */
function onTyped(input: UIInput, owner: Owner, set: (value: number) => unknown): void {
  const read = () => set(Number.parseInt(input.text));
  input.on(TextEvent.CHANGED, owner, read).on(TextEvent.BLUR, owner, read);
}

interface PriceRules {
  /** The price so many steps away. */
  step(price: number, steps: number): number;
  least(): number;
  most(): number;
  onChanged?(): unknown;
}

/** A price that is stepped or typed. It stays within its bounds. */
export class PriceField {
  private price = 0;

  constructor(
    private readonly ui: UI<ReturnType<typeof priceStepper>>,
    owner: Owner,
    private readonly rules: PriceRules,
  ) {
    holdToRepeat(ui.m_btn_sub, owner, () => this.set(rules.step(this.price, -1)));
    holdToRepeat(ui.m_btn_add, owner, () => this.set(rules.step(this.price, 1)));
    onTyped(ui.m_input.m_input, owner, (price) => this.set(price));
  }

  get value(): number {
    return this.price;
  }

  showCurrency(key: string | undefined): void {
    this.ui.m_icon.url = ItemMgr.getItemIcon(key ?? "");
  }

  /** What is no number changes nothing. Where the bounds cross, the upper one wins. */
  set(price: number): void {
    const { least, most, onChanged } = this.rules;
    const whole = Math.floor(price);
    if (!Number.isNaN(whole)) this.price = Math.min(Math.max(whole, least()), most());
    const { m_input, m_btn_sub, m_btn_add } = this.ui;
    if (!m_input.m_input.focused) m_input.text = String(this.price);
    m_btn_sub.grayed = this.price <= least();
    m_btn_add.grayed = this.price >= most();
    onChanged?.();
  }
}

interface GroupRules {
  most(): number;
  /** Pieces in so many groups. */
  pieces(groups: number): number;
  onChanged(): unknown;
}

/** A count of groups. Nothing on offer leaves it at 0. */
export class GroupField {
  private groups = 1;

  constructor(
    private readonly ui: UI<ReturnType<typeof groupStepper>>,
    owner: Owner,
    private readonly rules: GroupRules,
  ) {
    const input = ui.m_input.m_input;
    holdToRepeat(ui.m_btn_sub, owner, () => this.set(this.groups - 1));
    holdToRepeat(ui.m_btn_add, owner, () => this.set(this.groups + 1));
    ui.m_btn_min.onClick(owner, () => this.set(1));
    ui.m_btn_max.onClick(owner, () => this.set(rules.most()));
    input.on(TextEvent.FOCUS, owner, () => {
      input.text = String(this.groups);
      input.selectAll();
    });
    onTyped(input, owner, (typed) => this.set(typed));
  }

  get value(): number {
    return this.groups;
  }

  set(groups: number): void {
    if (!Number.isNaN(groups)) this.groups = clamp(Math.floor(groups), 1, Infinity);
    this.groups = Math.min(this.groups, this.rules.most());
    this.draw();
    this.rules.onChanged();
  }

  private draw(): void {
    const { ui, groups, rules } = this;
    if (!ui.m_input.m_input.focused) ui.m_input.text = `${groups}组(${rules.pieces(groups)})`;
    ui.m_btn_min.grayed = ui.m_btn_sub.grayed = groups <= 1;
    ui.m_btn_max.grayed = ui.m_btn_add.grayed = groups >= rules.most();
  }
}
