// The vineyard terrace on an autumn afternoon: what never changes, and the plants that its decorations share. x runs from -660 to 1740.
import {seed,rnd,pick,each,lerp,mix,tone,lit,haze,M,lin,rad,DOWN,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,scatter,scallop,plan,face,tube,leafPath,leaf,tree,thicket,shrub,tuft,weeds,litter,glow} from './shapes.mjs';

export const P=plan(670,1040,12), EDGE=-330, DROP=84; // the pergola's middle; the terrace ends at u = EDGE, DROP above the yard
export const AMBER=['#84381C','#C06420','#EC9A2C','#FFC848','#FFF09C'], WINE=['#4C1034','#861838','#BE2C40','#EA5C48','#FFA870'],
  OLIVE=['#2C4430','#4C6C34','#7C9A3C','#B4C450','#ECE88C'], DARK=['#1E2C34','#26463A','#3C663C','#6C9044','#B8BC5C'];
export const SAND=['#FFF0C8','#F4CC90','#C88E70','#86503E'], GRAPE=['#D8A0E8','#8A3CA8','#542070','#341048'], MUSCAT=['#FAFCC0','#C8DC64','#84A43C','#4C6428'],
  CLARET=['#F0687C','#B82448','#7C1238','#520C2C'], SUN=['#FFF6A0','#FFCC28','#EC9414','#A85810'], SQUASH=['#FFD070','#FA9028','#D05818','#8A3414'], DUSK='#5A2038';
export const shade=(x,y,a,b=a*.36)=>blur(5,.36,oval(x+a*.3,y+b*.2,a,b,DUSK));

// ---------- plants
export const vineLeaf=(x,y,r,p,t=rnd(.4,.9),turn=rnd(-60,60))=>{const step=Math.round(t*6);return stamp(`vine-leaf${step}-${p[1].slice(1)}`,()=>
  path('M0-9Q6-19 14-13Q21-8 14-2Q23 3 18 10Q13 13 8 10Q7 19 0 23Q-7 19-8 10Q-13 13-18 10Q-23 3-14-2Q-21-8-14-13Q-6-19 0-9Z',lin([tone(p,step/6+.12),tone(p,step/6-.12)]),tone(p,step/6-.42),1.8)
  +line('M0-7V15M0-5L13 7M0-5L-13 7',tone(p,step/6+.25),1.4),x,y,r/20,turn)};
export const grapes=(x,y,k=1,m=GRAPE)=>stamp('grapes-'+m[1].slice(1),()=>line('M0 4q0-8 4-12',M.wood[3],2.5)
  +each([[0,38],[-5,30],[5,29],[-9,20],[9,20],[0,21],[-12,9],[12,9],[-4,11],[5,10]],([u,v])=>oval(u,v,6,6.4,rad(m.slice(0,3),[.35,.3,.75]),m[3],1.2)+oval(u-2,v-2.4,1.4,1.4,'#FFF4F0')),x,y,k);
export const stock=(x,y,k,p,fruit)=>{const v=Math.floor(rnd(0,2));return stamp(`stock${v}-${p[1].slice(1)}${fruit?fruit[1].slice(1):''}`,()=>fade(.25,oval(22,2,46,10,DUSK))+tube('M0 0q-7-14 0-24t-2-22',5,M.rust)
  +path(scallop(0,-58,42,27,14),p[1],p[0],2)+each(scatter(15,0,-60,38,24).reverse(),([u,w])=>vineLeaf(u,w,rnd(12,16),p,.66-u/220-(w+60)/110))+(fruit?grapes(-19,-50,.8,fruit)+grapes(20,-46,.72,fruit):''),x,y,k)};
export const sunflower=(x,y,r)=>stamp('sunflower',()=>each([15,0],o=>each(12,i=>path(leafPath(0,0,o?21:19,i*30+o,.36),lit(SUN,o?.3:.66),SUN[2],.7)))+oval(0,0,8.5,8.5,rad(['#A8642C','#54281C'],[.4,.35,.7]))
  +each(scatter(10,0,0,6,6),([u,v])=>oval(u,v,.9,.9,'#E8A848')),x,y,[r/20,r/21],rnd(-30,30));
export const pumpkin=(x,y,k,m=SQUASH)=>stamp('pumpkin-'+m[1].slice(1),()=>fade(.3,oval(10,0,34,9,DUSK))+each([[-16,14],[16,14],[-8,13],[8,13],[0,10]],([u,a])=>oval(u,-19,a,20,body(m),m[3],1.6))+tube('M0-37q0-8 6-11',3.5,MUSCAT),x,y,k);
const cypress=(x,y,k,p=DARK)=>stamp('cypress-'+p[1].slice(1),()=>fade(.22,oval(44,4,56,8,DUSK))+path('M0-190C16-140 28-70 22-28Q18 2 0 2Q-20 2-22-30C-26-80-14-140 0-190Z',lin([tone(p,.8),tone(p,.42),tone(p,.12)],[0,.4,1,.5]),tone(p,.1),2)
  +each([[.85,-16,0],[.2,2,16]],([t,a,b])=>path(each(22,(_,q)=>leafPath(rnd(a,b)*(.25+q*.8),-150+q*140,15,-92+rnd(-12,12),.3)),tone(p,t))),x,y,k);

// ---------- far away
const AIR='#FFD8A8';
const cloud=(x,y,k)=>at(x,y,k,path('M-190 14Q-170-6-120-4Q-104-34-56-26Q-20-62 30-34Q78-44 98-12Q170-14 196 14Q0 30-190 14Z',lin(['#FFFBEA','#FFE2B8','#F8B09C'],DOWN))+oval(90,40,110,7,'#FFE6C0'));
const balloon=()=>at(668,392,.5,line('M-13 52L-8 72M13 52L8 72',M.wood[3],2)+path('M-10 70H10L8 85H-8Z',M.wood[1],M.wood[2],2)
  +each([[66,M.rose],[44,M.cream],[18,M.rose]],([w,m])=>path(`M${-w/5} 54C${-w*1.3} 0 ${-w} -52 0-52C${w} -52 ${w*1.3} 0 ${w/5} 54Z`,body(haze(m,.2,AIR)))));
// A hill with rows of vines that fan out downwards.
const hill=(top,a,b,rows,width)=>{const d=curve(top)+'V960H-660Z',y=Math.min(...top.map(q=>q[1]));return path(d,lin([a,b],[0,y,0,y+190],true))+clip(d,each(rows,([x,k,lean,c])=>{
  const strokes=each(k,i=>`M${x+i*width*2.3} ${y}q${lean*.7+i*width*.3} 60 ${lean+i*width*1.1} 230`);return at(3,2,1,line(strokes,mix(c,DUSK,.3),width,.4))+line(strokes,c,width).replace('/>',` stroke-dasharray="1 ${width*.75}"/>`)}))+line(curve(top),'#FFF2C0',3,.5)};
const farm=(x,y,k)=>at(x,y,k,path('M-30 0V-24H8V-52H28V0Z','#FFF0CC')+path('M28 0V-52l9-3V-4Z','#DCAC98')+path('M-35-23l7-12H8v12ZM4-51l17-13 20 10Z','#DC8468')+line('M-20-14v5M-6-14v5M18-42v6','#B48484',5));
const far=()=>{seed(3);return path(curve([[-660,330],[-420,280],[-150,330],[120,318],[400,345],[680,312],[930,268],[1200,325],[1480,272],[1740,320]])+'V520H-660Z',lin(['#D8A0B0','#FFD4A8'],[0,270,0,420],true))
  +hill([[-660,380],[-300,352],[60,392],[380,380],[680,356],[1000,388],[1350,362],[1740,384]],'#EEC08C','#F4D494',[[-600,12,-90,'#DCA078'],[740,13,110,'#DC987C'],[1380,10,-80,'#CCAC70']],7)
  +farm(540,380,.7)+farm(-300,360,.8)+farm(1340,368,.8)+each([[492,384],[506,382],[584,376],[-350,360],[-250,362],[1290,370],[1392,368]],([x,y])=>cypress(x,y,rnd(.18,.26),haze(DARK,.5,AIR)))
  +hill([[-660,440],[-380,470],[-60,420],[240,440],[560,440],[860,420],[1200,452],[1500,418],[1740,446]],'#E4C468','#D0A850',[[-620,9,100,'#D0783C'],[-170,12,-130,'#C45C48'],[1120,9,-70,'#98A048'],[1430,10,110,'#C45C48']],12)
  +each(7,i=>cypress(960+i*30,432+i*4,.3+i*.025,haze(DARK,.3,AIR)))
  +hill([[-660,600],[-350,560],[0,570],[300,530],[560,486],[800,474],[1060,520],[1400,580],[1740,550]],'#E0C858','#B0A444',[],0)};

// ---------- the slope, the terrace and the yard
const rows=(x0,x1,y0,count,ps)=>each(count,j=>{const k=.62+j*.09,f=x=>y0+j*(46+j*4)+(x-x0)*.05;return line(`M${x0} ${f(x0)}L${x1} ${f(x1)}`,'#A8703C',20*k,.55)
  +each(Math.floor((x1-x0)/(72*k))+1,i=>{const x=x0+i*72*k;return stock(x,f(x)+rnd(-2,2),k,haze(ps[j%ps.length],.42-j*.07,'#E0BC68'),j>2?GRAPE:null)})});
export const masonry=(x,y,w,h,m,size=44)=>path(`M${x} ${y}h${w}v${h}h${-w}Z`,lit(m,.05))+each(Math.round(h/21),j=>{const high=h/Math.round(h/21);let s='';
  for(let v=x;v<x+w-6;){const l=Math.min(rnd(.6,1.3)*size,x+w-v);s+=`<rect x="${(v+1.5).toFixed()}" y="${(y+j*high+1.5).toFixed()}" width="${(l-3).toFixed()}" height="${(high-3).toFixed()}" rx="6" fill="${lit(m,rnd(.3,.8)-j*.03)}"/>`;v+=l}return s});
const bale=(x,y,k)=>shade(x,y,60*k)+at(x,y,k,path('M-10 0L44-14C74-24 70-88 34-90L-20-78Z',body(M.gold),M.gold[3])+oval(-16,-39,36,40,lit(M.gold,.7),M.gold[3])+line('M-16-39q8-6 8 4q-4 14-18 4q-8-22 14-26q24 6 16 32q-14 20-36 4',M.gold[2],2.5));
const land=()=>{seed(5);const lip=[P(-1400,EDGE),P(1300,EDGE)];
  return path('M-660 760H1740V1920H-660Z',lin([[0,'#B0A444'],[.2,'#D8C05C'],[.5,'#C4B84C'],[.7,'#949C40'],[1,'#4C6434']],DOWN))
    +rows(-680,110,606,5,[OLIVE,AMBER,OLIVE,AMBER,OLIVE])+rows(1110,1760,610,5,[AMBER,WINE,AMBER,OLIVE,OLIVE])
    +line('M350 640Q330 720 250 770T290 940','#C8985C',62)+line('M350 640Q330 720 250 770T290 940','#F4D8A0',54)
    +cypress(168,640,1.25)+cypress(126,660,.95)+cypress(1062,640,1.2)+thicket(520,740,1,DARK)+thicket(680,745,1,DARK,1)+thicket(840,760,1,DARK)+tree(990,850,.85,DARK,1)
    +each([[450,830],[600,810],[750,820],[890,840],[420,900],[540,905],[670,915],[800,925],[930,940],[1050,945]],([x,y],i)=>thicket(x,y,1.12,DARK,i%2))
    +each([[-620,900],[-470,905],[-130,905],[20,905],[140,880],[1190,960],[1560,985],[1700,990]],([x,y],i)=>shade(x,y,80,18)+thicket(x,y,.8,i%3?OLIVE:DARK,i%2))
    +blur(34,.55,oval(300,1400,420,80,'#F8DC78')+oval(-350,1010,260,50,'#F8DC78')+oval(1400,1130,260,60,'#F8DC78'))
    +each(300,()=>{const x=rnd(-660,1740),y=rnd(950,1750),l=rnd()<.5;return stamp(l?'grass-light':'grass-dark',()=>tuft(0,0,16,l?'#F4E088':'#8C943C',4)+tuft(19,5,11,l?'#F4E088':'#8C943C',3),x,y,y/1250)})
    +path(curve([P(-670,60),P(-400,230),P(330,230),P(450,60),P(440,EDGE+20),P(-100,EDGE+6),P(-620,EDGE+20)],true),'#E8C488')
    +blur(6,.36,path(poly([P(-1400,EDGE,-DROP+9),P(1300,EDGE,-DROP+9),P(1300,EDGE-70,-DROP),P(-1400,EDGE-70,-DROP)]),DUSK))
    +face(P(0,EDGE),P(1,EDGE),P(0,EDGE,-1),masonry(-1400,0,2700,DROP,SAND)+fade(.25,path('M-1400 0H1300V17H-1400Z',DUSK)))+tube(poly(lip,''),13,SAND)
    +each([-1180,-900,-700,560,760,1060],v=>each([2,4,6,3,5,2,1],(k,i)=>each(k+1,j=>vineLeaf(...P(v+i*21-60+rnd(-6,6),EDGE,8-j*13),rnd(13,17)-j,WINE))))
    +each(30,(_,t)=>tuft(...P(lerp(-1300,1200,t)+rnd(-20,20),EDGE-6,-DROP),rnd(16,28),pick([OLIVE[1],OLIVE[2]])))
    +line('M566 1340Q540 1480 420 1600T380 1980','#B88C54',170)+line('M566 1340Q540 1480 420 1600T380 1980','#ECCC90',160)
    +each(60,(_,t)=>oval(lerp(450,345,Math.min(1,t*1.7))+rnd(-45,55),1510+t*400,rnd(3,8),rnd(2,3.5),pick(['#D0A870','#FFEAB8'])))+each(50,()=>oval(...P(rnd(-580,420),rnd(-290,90)),rnd(3,7),rnd(1.5,3),pick(['#D0A870','#FFEAB8'])))
    +each([[50,1330],[380,1352],[690,1400],[400,1470],[630,1490],[1060,1400],[-120,1480],[1150,1380],[330,930],[-200,1070],[1260,1190]],([x,y])=>weeds(x,y,rnd(.6,.85),OLIVE)+litter(5,x+20,y+12,50,14))
    +each([[-330,1030,1.35,WINE],[1390,1130,1.45,AMBER],[-560,1400,1.3,AMBER],[1640,1520,1.3,WINE]],([x,y,k,p],i)=>shade(x+30,y+8,120*k,34*k)+litter(30,x+20,y+10,150,40)+tree(x,y,k,p,i%2))
    +cypress(1160,1120,1.6)+cypress(1690,1090,1.4)+cypress(-80,1060,1.5)+cypress(-620,980,1.3)
    +bale(-300,1330,1.1)+bale(-190,1390,1.25)+pumpkin(-320,1410,1.1)+pumpkin(-270,1432,.8,M.cream)+bale(1330,1460,1.25)+pumpkin(1230,1480,1.2)+pumpkin(1430,1500,.9)+litter(40,540,1500,560,70)};
const border=()=>{seed(8);const deep=haze(WINE,.2,DUSK);
  return each([[-620,1700],[-450,1710],[-280,1700],[-110,1710],[60,1715],[700,1770],[880,1750],[1050,1730],[1220,1740],[1390,1730],[1560,1745],[1720,1750]],([x,y],i)=>stock(x,y,2,i%3?OLIVE:AMBER,GRAPE))
    +each([[-560,1870],[-280,1880],[-10,1880],[190,1930],[640,1940],[860,1900],[1090,1880],[1380,1900],[1660,1890]],([x,y])=>shrub(x,y,2.9,DARK))
    +each([[10,1830],[1075,1840],[-420,1830],[1500,1850]],([x,y])=>each(scatter(12,x,y,130,84),([u,v])=>vineLeaf(u,v,rnd(38,52),deep))+grapes(x+(x<540?46:-46),y-20,2.3))};

export const scenery={
  back:{sky:()=>path('M-660 0H1740V520H-660Z',lin([[0,'#78B4D4'],[.24,'#C8D0C8'],[.46,'#FFDCA0'],[.68,'#FFBC80']],DOWN))+glow(130,250,620,'#FFEAA8',1)+glow(130,250,130,'#FFFFF0',1)+oval(130,250,44,44,'#FFFDE8'),
    clouds:()=>cloud(430,190,.6)+cloud(960,170,.8)+cloud(-380,210,1)+cloud(1440,200,1.1), land:()=>far()+land(), balloon},
  front:{border, light:()=>glow(100,260,860,'#FFC868',.24)}};
