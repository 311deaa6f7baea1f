/**
 * Runs in the page, before anything else, and in the oldest web views, too: starts the one build for this web view.
 * Recent ones are those from iOS 15 and Android's version 88 on. It is a file since web hosts may forbid inline scripts.
 */
;(function () {
  var builds = document.currentScript.dataset

  function load(file, type) {
    var script = document.createElement('script')
    script.src = file
    script.type = type
    // In their order.
    script.async = false
    return document.body.appendChild(script)
  }

  if (CSS.supports('aspect-ratio', '1')) {
    builds.recent.split(' ').forEach(function (file) {
      load(file, 'module')
    })
  } else {
    load(builds.polyfills, '').onload = function () {
      System.import(builds.old)
    }
  }
})()
