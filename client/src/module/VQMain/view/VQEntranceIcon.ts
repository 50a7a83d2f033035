import type { Callback, UIComponent, UIObject } from "../../../../../engine";
import { EntranceFrom } from "../../../VQDefines";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import {
  type EntranceButton,
  type EntranceParams,
  EntranceProxyBase,
} from "./entranceProxy/EntranceProxyBase";
import { playOpening } from "./gates";

/** Owns the proxies of a component's icons, and is the function-open node for all of them. */
export class VQEntranceIcon<Host extends UIComponent = UIComponent> {
  readonly _proxyMap = new Map<string, EntranceProxyBase>();
  destroyed = false;

  constructor(
    readonly _ui: Host,
    readonly from = EntranceFrom.Main,
  ) {}

  /** At every opening of the view that shows the icons. */
  onEnable(): void {
    for (const proxy of this._proxyMap.values()) proxy._refreshEntrance();
  }

  onDestroy(): void {
    this.destroyed = true;
    for (const proxy of this._proxyMap.values()) {
      VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, proxy._params.openType ?? 0);
      proxy.onDestroy();
    }
    this._proxyMap.clear();
  }

  /** Takes the place of the proxy that the key had. */
  _addToProxyMap<Button extends EntranceButton, Proxy extends EntranceProxyBase>(
    kind: new (params: EntranceParams<Button>, ui: Host) => Proxy,
    params: EntranceParams<Button>,
  ): Proxy {
    const { key, openType } = params;
    // A function's state is told to all of its icons at once: many share one.
    const isTold = openType !== undefined && this.proxiesOf(openType).length > 0;
    this._proxyMap.get(key)?.onDestroy();
    const proxy = new kind({ ...params, args: this.from }, this._ui);
    this._proxyMap.set(key, proxy);
    proxy.start();
    if (openType && !isTold) VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, openType);
    return proxy;
  }

  /** An icon with the standard rules, under its button's name. */
  _addProxy(btn: EntranceButton, params: Omit<EntranceParams, "key" | "btn">): void {
    this._addToProxyMap(EntranceProxyBase, { key: btn.name, btn, ...params });
  }

  setOpenState(id: number, open: boolean): void {
    for (const proxy of this.proxiesOf(id)) proxy.setOpen(open);
  }

  playOpenEffect(id: number, callback?: Callback | null): void {
    this._playOpenEffect(id, callback);
  }

  _playOpenEffect(id: number, callback?: Callback | null): void {
    playOpening(this, id, callback);
  }

  getEntrance(id: number): UIObject | undefined {
    return this.proxiesOf(id).find(({ _params }) => !_params.isBeside)?._btn;
  }

  private proxiesOf(id: number): EntranceProxyBase[] {
    return [...this._proxyMap.values()].filter(({ _params }) => _params.openType === id);
  }
}
