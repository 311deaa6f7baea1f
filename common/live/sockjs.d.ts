/** The package's build for browsers; its main entry expects the `global` of Node. */
declare module 'sockjs-client/dist/sockjs.min.js' {
  export { default } from 'sockjs-client'
}
