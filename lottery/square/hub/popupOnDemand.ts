import { defineComponent, h, shallowRef, watch, type Component } from 'vue'
import { handleMissingCode, toast, useShell } from '#common'
import { t, type Key } from '#shell/i18n'

/**
 * Creates a popup whose code is loaded when it is first opened. If the code can't be loaded, the popup closes again, so
 * that the next tap can retry. The user then sees the toast `instead` or, if that is not given, a message about the
 * failure.
 */
export function popupOnDemand<Popup extends Component>(load: () => Promise<{ default: Popup }>, instead?: Key) {
  return defineComponent({
    inheritAttrs: false,
    props: { show: Boolean },
    emits: ['update:show'],
    setup(props, { attrs, emit }) {
      const { texts } = useShell()
      const popup = shallowRef<Component>()
      const setShown = (isShown: boolean) => emit('update:show', isShown)

      async function fetchCode() {
        popup.value = (await load().catch(() => undefined))?.default ?? popup.value
        if (popup.value) return
        if (instead) toast(t(instead))
        else void handleMissingCode(load, texts.value)
        setShown(false)
      }
      watch(
        () => props.show && !popup.value,
        (isWanted) => isWanted && fetchCode(),
        { immediate: true },
      )

      return () => popup.value && h(popup.value, { ...attrs, show: props.show, 'onUpdate:show': setShown })
    },
  }) as unknown as Popup
}
